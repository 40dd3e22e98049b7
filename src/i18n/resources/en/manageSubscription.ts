export const cancelSubscription = {
  confirmCancelSubscription: 'Cancel your subscription?',
  cancelOptionAtEnd: 'On {{endTime}}: until then you can go on watching',
  cancelOptionToday: 'Right away: you get {{amountToRefund}} back',
  voucherInfo: 'The discount of your voucher will be lost.',
  cancelSubscription: 'Cancel subscription',
  cancelSubscriptionSuccess: 'Your subscription has been cancelled. It runs until {{endTime}}.',
  cancelSubscriptionNotPossible: 'Your subscription couldn’t be cancelled. Please try again later.',
  confirmCancelPendingSubscriptionBankSlip: 'The bank slip can’t be paid any more after that.',
  confirmCancelPendingSubscriptionOxxo: 'The payment slip can’t be paid at the till any more after that.',
  confirmCancelPendingSubscriptionCheckout: 'It hasn’t been paid yet. You can choose a plan again at any time.',
};

export const waitingSubscription = {
  cancelSubscriptionAlreadyActiveNotPossible: 'Your payment has just come in, and your subscription has started.',
};

export const manageTile = {
  cancelNow: 'End it right away',
  oxxoReceipt: 'Show the barcode',
};

export const managedElsewhere = {
  appStoreManagementInfo: 'You manage this subscription in the store where you bought it.',
  callToChangeMessage:
    'To change or end a subscription, or for a plan that isn’t offered here, please get in touch with us.',
};
