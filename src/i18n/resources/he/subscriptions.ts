import type { Translated } from '../../textKeys';
import type * as english from '../en/subscriptions';

export const checkSubscriptionScreen: Translated<typeof english.checkSubscriptionScreen> = {
  menuLabel: 'המינוי שלי',
  continue: 'המשך',
  logout: 'התנתקות',
  browseCatalog: 'קודם להציץ בתכנים',
  cancelledTitle: 'אין לכם מינוי',
  suspendedTitle: 'המינוי שלכם הסתיים',
  unpaidTitle: 'המינוי שלכם עדיין לא שולם',
  pendingTitle: 'התשלום שלכם בדרך',
  pausedTitle: 'המינוי שלכם מושהה',
  inactive: 'אי אפשר לרכוש מינוי במכשיר הזה. אפשר לפנות אלינו או לרכוש באתר.',
  unchecked: 'לא הצלחנו לבדוק את המינוי. נסו שוב.',
  message: {
    cancelled: {
      purchaseAllowed: 'בוחרים מסלול ומתחילים לצפות מיד.',
      purchaseNotAllowed: 'כדי להצטרף יש לפנות אלינו, ואז לחזור לכאן.',
    },
    suspended: {
      purchaseAllowed: 'כדי להמשיך לצפות יש לבחור מסלול.',
      purchaseNotAllowed: 'כדי לחדש אותו יש לפנות אלינו, ואז לחזור לכאן.',
      payable: 'כדי להמשיך לצפות יש לשלם את החיוב הפתוח, או להחליף אמצעי תשלום.',
    },
    unpaid: 'אפשר יהיה לצפות מיד לאחר התשלום.',
    pending: 'אפשר יהיה להמשיך לצפות מיד עם סיומו, ואין צורך לשלם שוב.',
    paused: 'אפשר לחדש אותו ב־{{store}}.',
  },
};

export const subscriptionStates: Translated<typeof english.subscriptionStates> = {
  active: 'פעיל',
  activationSoon: 'מתחיל בקרוב',
  delayed: 'פעיל',
  gracePeriod: 'התשלום נכשל',
  suspended: 'הסתיים',
  paused: 'מושהה',
  cancelled: 'הסתיים',
  pending: 'התשלום מעובד',
  toBePaid: 'ממתין לתשלום',
  incomplete: 'התשלום לא הושלם',
};

export const subscriptionTile: Translated<typeof english.subscriptionTile> = {
  free: 'חינם',
  thenPrice: 'ואחר כך {{price}}',
  status: 'מצב',
  price: 'מחיר',
  startDate: 'מתאריך',
  expiryDate: 'עד',
  lastPayment: 'תשלום אחרון',
  nextPayment: 'התשלום הבא',
  dueSince: 'לתשלום מאז',
  payment: 'אמצעי תשלום',
  purchase: 'בחירת מסלול',
  cancelSubscription: 'ביטול המינוי',
  restore: 'חידוש',
  upcomingChanges: {
    label: 'שינויים',
    scheduledToCancel: 'בוטל ולא יחודש',
    upgrade: '{{planName}} החל מ־{{date}}',
    downgrade: '{{planName}} החל מ־{{date}}',
  },
};

export const subscriptionPurchase: Translated<typeof english.subscriptionPurchase> = {
  cancelOrder: 'ביטול ההזמנה',
  renewed: '{{price}}, עד לביטול',
  renewedLater: 'בהתחלה {{firstPrice}}, ואחר כך {{price}}, עד לביטול',
  withCode: 'עם הקוד {{code}}',
  adyen: {
    phoneNumberRequired: 'כדאי להחזיק את הטלפון בהישג יד: ייתכן שהבנק יבקש אישור דרכו.',
    loseAccessWarning:
      'המינוי יסתיים בעוד פחות מ־{{days}} ימים. תשלום בשובר הבנק נקלט רק אחרי כמה ימים, ועד אז ייתכן שלא תהיה גישה לצפייה.',
  },
  popup: {
    title: 'המסלול שלכם',
    purchase: 'תשלום {{price}}',
    next: 'הבא',
    cancel: 'ביטול',
    chooseMethod: 'איך לשלם?',
    chooseCard: 'באיזה כרטיס לשלם?',
    noCard: 'אין כרטיס לתשלום',
    noCardMessage: 'כאן אפשר לשלם רק בכרטיס שמור. כדי להצטרף בדרך אחרת יש לפנות אלינו.',
  },
};

export const restoreSubscription: Translated<typeof english.restoreSubscription> = {
  pinPopupMessageWithoutChangePlan: 'המינוי ימשיך במסלול ״{{current}}״ ויחודש כרגיל.',
  restoreSuccessfulPopupTitle: 'המינוי ממשיך',
  restoreFailsPopupMessage: 'לא הצלחנו לחדש את המינוי. נסו שוב מאוחר יותר.',
};
