import type { Translated } from '../../textKeys';
import type * as english from '../en/manageSubscription';

export const cancelSubscription: Translated<typeof english.cancelSubscription> = {
  confirmCancelSubscription: 'לבטל את המינוי?',
  cancelOptionAtEnd: 'ב־{{endTime}}: עד אז אפשר להמשיך לצפות',
  cancelOptionToday: 'מיד: יוחזרו לכם {{amountToRefund}}',
  voucherInfo: 'ההנחה של השובר תאבד.',
  cancelSubscription: 'ביטול המינוי',
  cancelSubscriptionSuccess: 'המינוי בוטל. הוא בתוקף עד {{endTime}}.',
  cancelSubscriptionNotPossible: 'לא הצלחנו לבטל את המינוי. נסו שוב מאוחר יותר.',
  confirmCancelPendingSubscriptionBankSlip: 'לאחר מכן לא יהיה אפשר לשלם את שובר הבנק.',
  confirmCancelPendingSubscriptionOxxo: 'לאחר מכן לא יהיה אפשר לשלם בקופה לפי דף התשלום.',
  confirmCancelPendingSubscriptionCheckout: 'הוא עדיין לא שולם. אפשר לבחור מסלול מחדש בכל עת.',
};

export const waitingSubscription: Translated<typeof english.waitingSubscription> = {
  cancelSubscriptionAlreadyActiveNotPossible: 'התשלום שלכם התקבל ממש עכשיו, והמינוי התחיל.',
};

export const manageTile: Translated<typeof english.manageTile> = {
  cancelNow: 'סיום מיידי',
  oxxoReceipt: 'הצגת הברקוד',
};

export const managedElsewhere: Translated<typeof english.managedElsewhere> = {
  appStoreManagementInfo: 'המינוי הזה מנוהל בחנות שבה הוא נרכש.',
  callToChangeMessage: 'כדי לשנות או לבטל מינוי, או לבחור מסלול שלא מוצע כאן, יש לפנות אלינו.',
};
