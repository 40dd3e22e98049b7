import type { Translated } from '../../textKeys';
import type * as english from '../en/upsell';

export const upsell: Translated<typeof english.upsell> = {
  none: 'אין כרגע חבילות',
  noneHint: 'חבילות שאפשר להוסיף למינוי יופיעו כאן.',
  callToPurchase: 'כדי להצטרף או לשנות את המינוי יש לפנות אלינו.',
  pendingUnsubscription: 'לא תחודש',
  purchaseSuccess: '״{{name}}״ שלכם',
  alreadyAcquired: 'החבילה ״{{name}}״ כבר שלכם.',
  refreshChannelListFailed: 'הערוצים החדשים עדיין לא נטענו.',
  confirmationText: 'לבטל את ״{{name}}״? אפשר לצפות בערוצים שלה עד סוף התקופה ששולמה.',
  pinTitle: 'כדי לבטל אותה יש להזין את הקוד',
  callToUnsubscribe: 'כדי לבטל אותה יש לפנות אלינו.',
  unsubscribeSuccess: '״{{name}}״ תסתיים עם סוף התקופה ששולמה.',
  unsubscribeAlreadyRequestedError: 'החבילה כבר בוטלה.',
  unsubscribeFailed: 'לא הצלחנו לבטל את החבילה. נסו שוב מאוחר יותר.',
};

export const packages: Translated<typeof english.packages> = {
  upsellScreenHeader: 'חבילות',
  unsubscribeButton: 'ביטול החבילה',
  purchaseConfirmationPopupMessage: 'נוסיף {{value}} לחשבון שלכם, עד לביטול החבילה.',
};
