export const voucherRedemption = {
  titles: {
    redeem: 'Redeem a voucher',
    activated: 'It’s yours',
    error: 'That didn’t work',
    forbiddenTransactionError: 'Vouchers can’t be redeemed here',
  },
  subtitles: {
    redeem: 'Enter the code of your voucher.',
    activated: 'What would you like to watch?',
    error: 'This code isn’t valid, or has been used already.',
  },
  code: 'Voucher code',
  buttons: { activate: 'Redeem', tryAgain: 'Try again', close: 'Close' },
};
