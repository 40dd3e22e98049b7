import type { Translation } from '../../textKeys';
import { externalSubscription, iap } from './applicationStores';
import { cardErrors, cards } from './cards';
import { cancelSubscription, managedElsewhere, manageTile } from './manageSubscription';
import { orderDetails } from './orders';
import { oxxo, oxxoReceipt, oxxoReceiptPopup } from './oxxo';
import { noActiveSubscription } from './packages';
import { changePlan, planChangeErrors, planChangeTile, restoredPlan, viewPlan } from './planChange';
import { purchaseDialog, purchaseErrors } from './purchase';
import { changedPaymentMethod, payForBilling, paymentTile, pendingPayment } from './subscriptionPayments';
import {
  bankSlip,
  paymentStatus,
  subscriptionActivation,
  subscriptionPeriods,
  subscriptionResult,
  summaryTile,
} from './subscriptionResults';
import {
  checkSubscriptionScreen,
  restoreSubscription,
  subscriptionPurchase,
  subscriptionStates,
  subscriptionTile,
} from './subscriptions';
import { packages } from './upsell';
import { vouchers } from './vouchers';

const cardProblems = {
  expired_card: 'פג תוקפו של הכרטיס.',
  incorrect_cvc: 'קוד האבטחה שגוי.',
  incorrect_number: 'מספר הכרטיס שגוי.',
  incorrect_zip: 'המיקוד שגוי.',
  invalid_cvc: 'יש לבדוק את קוד האבטחה.',
  invalid_expiry_month: 'יש לבדוק את חודש התוקף.',
  invalid_expiry_year: 'יש לבדוק את שנת התוקף.',
  invalid_number: 'יש לבדוק את מספר הכרטיס.',
  processing_error: 'לא הצלחנו לחייב את הכרטיס. אפשר לנסות שוב.',
};

export const payments: Translation['payments'] = {
  enterFields: 'לחצו על OK כדי להקליד.',
  leaveFields: 'כדי לצאת מהשדות, אל תלחצו על דבר במשך 15 שניות.',
  scanCode: 'Pix: יש לסרוק את הקוד באפליקציה של הבנק.',
  buyWithPrice: 'רכישה ב־{{price}}',
  inProgress: 'הרכישה בתהליך',
  rentWithPrice: 'השכרה ב־{{price}}',
  unavailable: 'לא ניתן לרכישה כרגע',
  showPricesIn: 'הצגת מחירים במטבע',
  retry: 'ניסיון נוסף',
  method: {
    ...cards,
    ...changedPaymentMethod,
    stripe: 'כרטיס אשראי',
    billing: 'חיוב בחשבון שלי',
    adyen: 'תשלום מקוון',
    hyp: 'כרטיס אשראי',
    itunes: 'App Store',
    googleplay: 'Google Play',
    amazon: 'Amazon Appstore',
    roku: 'Roku',
    spinpro: 'מזומן ב־OXXO',
    voucher: 'שובר',
    yuno: 'תשלום מקוון',
    unsupported: 'אחר',
  },
  dialog: {
    rentalExpiresDays_one: 'זמין לצפייה למשך יום',
    rentalExpiresDays_two: 'זמין לצפייה למשך יומיים',
    rentalExpiresDays_other: 'זמין לצפייה למשך {{count}} ימים',
    rentalExpiresHours_one: 'זמין לצפייה למשך שעה',
    rentalExpiresHours_two: 'זמין לצפייה למשך שעתיים',
    rentalExpiresHours_other: 'זמין לצפייה למשך {{count}} שעות',
    rentalExpiresMinutes_one: 'זמין לצפייה למשך דקה',
    rentalExpiresMinutes_other: 'זמין לצפייה למשך {{count}} דקות',
    subscriptionExpiresYears_one: 'שנה',
    subscriptionExpiresYears_two: 'שנתיים',
    subscriptionExpiresYears_other: '{{count}} שנים',
    subscriptionExpiresMonths_one: 'חודש',
    subscriptionExpiresMonths_two: 'חודשיים',
    subscriptionExpiresMonths_other: '{{count}} חודשים',
    subscriptionExpiresWeeks_one: 'שבוע',
    subscriptionExpiresWeeks_two: 'שבועיים',
    subscriptionExpiresWeeks_other: '{{count}} שבועות',
    subscriptionExpiresDays_one: 'יום',
    subscriptionExpiresDays_two: 'יומיים',
    subscriptionExpiresDays_other: '{{count}} ימים',
    subscriptionExpiresHours: '{{count}} שע׳',
    subscriptionExpiresMinutes: '{{count}} דק׳',
    subscriptionExpiresSeconds: '{{count}} שנ׳',
    error: {
      notAvailable: 'התשלום לא בוצע. אפשר לנסות שוב מאוחר יותר או לשלם בדרך אחרת.',
      noAuthorization: 'התשלום נדחה',
    },
    ...purchaseDialog,
  },
  error: {
    ...purchaseErrors,
    ...cardErrors,
    other: 'התשלום לא בוצע (שגיאה {{type}}).',
    adyen: {
      generic: { message: 'התשלום לא בוצע. יש לבדוק את הפרטים או לשלם בדרך אחרת.' },
      cvcDeclined: cardProblems.incorrect_cvc,
      invalidBillingAddress: 'יש לבדוק את הכתובת לחיוב.',
      invalidSocialSecurityNumber: 'יש לבדוק את מספר הזהות.',
      threeDNotAuthenticated: 'הבנק לא הצליח לאמת את זהותכם.',
    },
    transaction: {
      locationForbidden: 'אי אפשר לבצע רכישות במקום שבו אתם נמצאים.',
      vpnForbidden: 'כדי לרכוש יש לכבות את ה־VPN או את שרת הפרוקסי.',
    },
    type: {
      api_connection_error: 'לא הצלחנו להתחבר לשירות התשלומים. יש לבדוק את החיבור.',
      api_error: 'יש תקלה בשירות התשלומים. אפשר לנסות שוב מאוחר יותר.',
    },
    code: {
      ...cardProblems,
      card_decline_rate_limit_exceeded: 'הכרטיס נדחה יותר מדי פעמים. אפשר לנסות כרטיס אחר.',
      incomplete_zip: 'המיקוד אינו שלם.',
      invalid_card_type: 'אי אפשר לשלם בכרטיס מסוג זה.',
      payment_intent_action_required: 'יש לאשר את התשלום מול הבנק.',
      postal_code_invalid: 'יש לבדוק את המיקוד.',
    },
    decline_code: {
      ...cardProblems,
      generic_decline: 'הכרטיס נדחה. אפשר לנסות כרטיס אחר.',
      insufficient_funds: 'אין מספיק יתרה בכרטיס.',
      subscription_payment_intent_requires_action: 'יש לאשר את התשלום מול הבנק.',
    },
  },
  card: { expires: 'בתוקף עד', current: 'בשימוש' },
  paymentIsBeingProcessed: 'התשלום שלכם מעובד.',
  bankSlip,
  order: { assetsList: { number: 'מס׳' } },
  orderDetails,
  oxxo,
  vouchers,
};

export const subscription: Translation['subscription'] = {
  checkSubscriptionScreen,
  ...subscriptionStates,
  purchase: subscriptionPurchase,
  activation: subscriptionActivation,
  paymentStatus,
  ...subscriptionPeriods,
  cancelSubscription,
  restore: { ...restoreSubscription, ...restoredPlan },
  changePlan,
  viewPlan,
  error: planChangeErrors,
  externalSubscription: { ...externalSubscription, noActiveSubscription },
  iap,
  redeemCode: 'מימוש מתנה',
  managePaymentMethods: 'כרטיסי תשלום',
  tile: { ...subscriptionTile, ...manageTile, ...planChangeTile, ...paymentTile, ...summaryTile },
  ...managedElsewhere,
  ...packages,
  payForBilling,
  pendingPayment,
  planOptionLabel: { nonRecurring: 'לא מתחדש' },
  voucher: {
    discountedUntil: 'בהנחה עד {{until}}',
    discountedFrom: '{{price}} החל מ־{{from}}',
    lostAmountWarning: '{{lostAmount}} מערך השובר יאבדו',
  },
  returnPolicyDescription: 'עלות ההחזרה: {{price}} / {{period}}',
  oxxoReceiptPopup,
  oxxoReceipt,
  result: {
    ...subscriptionResult,
    paymentTypes: {
      creditCard: 'כרטיס אשראי',
      maestro: 'Maestro',
      boletoBancario: 'Boleto Bancário',
      appleAppStore: 'App Store',
      googlePlayStore: 'Google Play',
      amazon: 'Amazon Appstore',
      payPal: 'PayPal',
      roku: 'Roku',
      oxxo: 'OXXO',
      voucher: 'שובר',
      pix: 'Pix',
      none: 'ללא',
    },
  },
};
