import type { Translated } from '../../textKeys';
import type * as english from '../en/applicationStores';

export const externalSubscription: Translated<typeof english.externalSubscription> = {
  restore: 'שחזור רכישה',
  alreadyPurchased: {
    title: 'כבר יש לכם מינוי',
    message: 'אין צורך לשלם שוב.',
  },
  alreadyLinked: {
    title: 'המינוי שייך לחשבון אחר',
    message: 'מה שנרכש בחנות של המכשיר הזה משמש חשבון אחר. כדי לצפות יש להיכנס אליו.',
  },
  notFound: {
    title: 'אין מה לשחזר',
    message: 'לא נרכש מינוי בחנות של המכשיר הזה.',
  },
};

export const iap: Translated<typeof english.iap> = {
  alreadyPurchased: 'המינוי הזה כבר נרכש בחנות. כדי לצפות יש לשחזר את הרכישה.',
  remoteError: 'החנות לא עונה. נסו שוב מאוחר יותר.',
  itemUnavailable: 'המסלול הזה לא נמכר כרגע בחנות.',
  developerError: 'החנות לא יכולה למכור את המסלול הזה. אפשר לפנות אלינו.',
  unknownError: 'החנות לא הצליחה למכור את המסלול הזה. נסו שוב.',
};
