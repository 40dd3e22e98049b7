import type { Translated, Translation } from '../../textKeys';
import type * as english from '../en/vouchers';

export const voucherRedemption: Translation['voucherRedemption'] = {
  titles: {
    redeem: 'מימוש שובר',
    activated: 'זה שלכם',
    error: 'זה לא הצליח',
    forbiddenTransactionError: 'אי אפשר לממש כאן שוברים',
  },
  subtitles: {
    redeem: 'הזינו את קוד השובר.',
    activated: 'במה תרצו לצפות?',
    error: 'הקוד הזה לא תקף, או שכבר נעשה בו שימוש.',
    unknown: 'לא הצלחנו לברר אם הקוד התקבל. פשוט נסו אותו שוב.',
  },
  code: 'קוד',
  buttons: { activate: 'מימוש', tryAgain: 'ניסיון נוסף', close: 'סגירה' },
};

export const vouchers: Translated<typeof english.vouchers> = {
  enterCode: 'הזינו את הקוד שלכם.',
  redeemCode: 'מימוש שובר',
  cancelPreviousDiscount: 'הוא יבוא במקום ההנחה הנוכחית שלכם.',
  activateCode: 'להשתמש בקוד הזה?',
  manageVoucherCode: 'השובר שלכם',
  add: 'בדיקה',
  promoCodeActivated: 'הקוד שלכם תקף.',
  giftCodeActivated: 'המסלול הזה במתנה.',
  remove: 'הסרה',
  lostAmountMessage: 'השובר שווה {{lostAmount}} יותר ממחיר המסלול. ההפרש יאבד.',
  orderIsReplaced: 'כך מבוטלת ההזמנה שלכם שלא שולמה. אין לשלם עליה יותר.',
  extraFreeDaysMessage_one: 'ובנוסף יום אחד חינם',
  extraFreeDaysMessage_two: 'ובנוסף יומיים חינם',
  extraFreeDaysMessage_other: 'ובנוסף {{count}} ימים חינם',
  discountDescription: {
    nonRecurringSubscription: 'המחיר של ״{{planName}}״ יהיה {{discountedPrice}} במקום {{originalPrice}}.',
    recurringSubscription: {
      unlimitedBillingPeriods: 'מעכשיו המחיר של ״{{planName}}״ יהיה {{discountedPrice}} במקום {{originalPrice}}.',
      limitedBillingPeriods_one:
        'בתשלום הקרוב המחיר של ״{{planName}}״ יהיה {{discountedPrice}} במקום {{originalPrice}}.',
      limitedBillingPeriods_two:
        'בשני התשלומים הקרובים המחיר של ״{{planName}}״ יהיה {{discountedPrice}} במקום {{originalPrice}}.',
      limitedBillingPeriods_other:
        'ב־{{count}} התשלומים הקרובים המחיר של ״{{planName}}״ יהיה {{discountedPrice}} במקום {{originalPrice}}.',
      nextBillingPeriod: 'בתשלום הבא המחיר של ״{{planName}}״ יהיה {{discountedPrice}} במקום {{originalPrice}}.',
    },
  },
  giftDescription: {
    extendSubscription: 'המינוי ״{{planName}}״ יימשך עד {{endDate}}.',
    acquireSubscription: 'המינוי ״{{planName}}״ שלכם עד {{endDate}}.',
  },
  errors: {
    invalidPromoCode: 'אי אפשר להשתמש כאן בקוד הזה.',
    voucherAlreadyRedeemed: 'כבר נעשה שימוש בקוד הזה.',
    voucherBanned: 'הקוד הזה נחסם.',
    voucherNotApplicableForProduct: 'הקוד לא מתאים למסלול.',
    voucherWrongCurrency: 'הקוד מיועד למטבע אחר.',
    voucherWrongPaymentMethod: 'אי אפשר להשתמש בקוד עם אמצעי התשלום הזה.',
    voucherAssignedToDifferentAccount: 'הקוד שייך לחשבון אחר.',
    voucherNotActive: 'הקוד לא בתוקף עכשיו.',
    voucherNotAvailable: 'נעשו בקוד הזה יותר מדי שימושים.',
    voucherNotFound: 'הקוד לא מוכר. בדקו אותו שוב.',
    unexpectedError: 'לא הצלחנו לבדוק את הקוד. נסו שוב מאוחר יותר.',
  },
};
