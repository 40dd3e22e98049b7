import type { Translation } from '../../textKeys';

export const voucherRedemption: Translation['voucherRedemption'] = {
  titles: {
    redeem: 'מימוש שובר',
    activated: 'זה שלך',
    error: 'זה לא הצליח',
    forbiddenTransactionError: 'אי אפשר לממש כאן שוברים',
  },
  subtitles: {
    redeem: 'הזינו את קוד השובר.',
    activated: 'במה תרצו לצפות?',
    error: 'הקוד הזה לא תקף, או שכבר נעשה בו שימוש.',
  },
  code: 'קוד השובר',
  buttons: { activate: 'מימוש', tryAgain: 'ניסיון נוסף', close: 'סגירה' },
};
