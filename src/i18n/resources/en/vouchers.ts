export const voucherRedemption = {
  titles: {
    redeem: 'Redeem a voucher',
    activated: 'It’s yours',
    error: 'That didn’t work',
    forbiddenTransactionError: 'Vouchers can’t be redeemed here',
  },
  subtitles: {
    redeem: 'Enter your code.',
    activated: 'What would you like to watch?',
    error: 'This code isn’t valid, or has been used already.',
    unknown: 'We couldn’t find out whether the code has worked. Just try it again.',
  },
  code: 'Code',
  buttons: { activate: 'Redeem', tryAgain: 'Try again', close: 'Close' },
};

export const vouchers = {
  enterCode: 'Enter your code.',
  redeemCode: 'Redeem a voucher',
  cancelPreviousDiscount: 'It takes the place of your current discount.',
  activateCode: 'Use this code?',
  manageVoucherCode: 'Your voucher',
  add: 'Check',
  promoCodeActivated: 'Your code is valid.',
  giftCodeActivated: 'This plan is a gift.',
  remove: 'Remove',
  lostAmountMessage: 'The voucher is worth {{lostAmount}} more than the plan costs. That part will be lost.',
  orderIsReplaced: 'This cancels your unpaid order. Don’t pay for it any more.',
  extraFreeDaysMessage_one: 'And you get {{count}} day free',
  extraFreeDaysMessage_other: 'And you get {{count}} days free',
  discountDescription: {
    nonRecurringSubscription: 'You pay {{discountedPrice}} for “{{planName}}”, not {{originalPrice}}.',
    recurringSubscription: {
      unlimitedBillingPeriods: 'From now on you pay {{discountedPrice}} for “{{planName}}”, not {{originalPrice}}.',
      limitedBillingPeriods_one: 'Your first payment for “{{planName}}” is {{discountedPrice}}, not {{originalPrice}}.',
      limitedBillingPeriods_other:
        'Each of your next {{count}} payments for “{{planName}}” is {{discountedPrice}}, not {{originalPrice}}.',
      nextBillingPeriod: 'Next time you pay {{discountedPrice}} for “{{planName}}”, not {{originalPrice}}.',
    },
  },
  giftDescription: {
    extendSubscription: 'Your subscription “{{planName}}” goes on until {{endDate}}.',
    acquireSubscription: 'You get the subscription “{{planName}}” until {{endDate}}.',
  },
  errors: {
    invalidPromoCode: 'This code can’t be used here.',
    voucherAlreadyRedeemed: 'This code has been used already.',
    voucherBanned: 'This code has been blocked.',
    voucherNotApplicableForProduct: 'This code can’t be used for this plan.',
    voucherWrongCurrency: 'This code is for another currency.',
    voucherWrongPaymentMethod: 'This code can’t be used with this payment method.',
    voucherAssignedToDifferentAccount: 'This code belongs to another account.',
    voucherNotActive: 'This code isn’t valid now.',
    voucherNotAvailable: 'This code has been used too often.',
    voucherNotFound: 'We don’t know this code. Please check it.',
    unexpectedError: 'The code couldn’t be checked. Please try again later.',
  },
};
