/** Where an account may not watch until its subscription is good again. */
export const checkSubscriptionScreen = {
  menuLabel: 'My subscription',
  continue: 'Continue',
  logout: 'Sign out',
  browseCatalog: 'Look around first',
  cancelledTitle: 'You have no subscription',
  suspendedTitle: 'Your subscription has expired',
  unpaidTitle: 'Your subscription isn’t paid yet',
  pendingTitle: 'Your payment is on its way',
  pausedTitle: 'Your subscription is paused',
  inactive: 'Subscriptions can’t be bought on this device. Get in touch with us, or use our website.',
  unchecked: 'We couldn’t check your subscription. Please try again.',
  message: {
    cancelled: {
      purchaseAllowed: 'Choose a plan, and start watching right away.',
      purchaseNotAllowed: 'Get in touch with us to subscribe, then come back here.',
    },
    suspended: {
      purchaseAllowed: 'Choose a plan to go on watching.',
      purchaseNotAllowed: 'Get in touch with us to renew it, then come back here.',
      payable: 'Pay what is due, or change how you pay, to go on watching.',
    },
    unpaid: 'You can watch as soon as it is.',
    pending: 'As soon as it’s through, you can go on watching. There’s no need to pay again.',
    paused: 'You can resume it in {{store}}.',
  },
};

export const subscriptionStates = {
  active: 'Active',
  activationSoon: 'Starts soon',
  delayed: 'Active',
  gracePeriod: 'Payment failed',
  suspended: 'Expired',
  paused: 'Paused',
  cancelled: 'Ended',
  pending: 'Payment processing',
  toBePaid: 'To be paid',
  incomplete: 'Payment incomplete',
};

export const subscriptionTile = {
  free: 'Free',
  thenPrice: 'Then {{price}}',
  status: 'Status',
  price: 'Price',
  startDate: 'Since',
  expiryDate: 'Until',
  lastPayment: 'Last payment',
  nextPayment: 'Next payment',
  dueSince: 'Due since',
  payment: 'Payment method',
  purchase: 'Choose a plan',
  cancelSubscription: 'Cancel subscription',
  restore: 'Resume',
  upcomingChanges: {
    label: 'Changes',
    scheduledToCancel: 'Cancelled: it isn’t renewed',
    upgrade: '{{planName}} from {{date}}',
    downgrade: '{{planName}} from {{date}}',
  },
};

export const subscriptionPurchase = {
  cancelOrder: 'Cancel order',
  renewed: '{{price}}, until you cancel',
  renewedLater: 'At first {{firstPrice}}, then {{price}}, until you cancel',
  withCode: 'With the code {{code}}',
  adyen: {
    phoneNumberRequired: 'Have your phone at hand: your bank may ask for it.',
    loseAccessWarning:
      'Your subscription ends in less than {{days}} days. A bank slip takes days to arrive, so you may lose access in the meantime.',
  },
  popup: {
    title: 'Your plan',
    purchase: 'Pay {{price}}',
    next: 'Next',
    cancel: 'Cancel',
    chooseMethod: 'How will you pay?',
    chooseCard: 'Which card will you pay with?',
    noCard: 'There is no card to pay with',
    noCardMessage: 'Here you can pay only with a stored card. Get in touch with us to subscribe in another way.',
  },
};

export const restoreSubscription = {
  pinPopupMessageWithoutChangePlan: 'Your subscription goes on with the plan “{{current}}”, and is renewed as before.',
  restoreSuccessfulPopupTitle: 'Your subscription goes on',
  restoreFailsPopupMessage: 'Your subscription couldn’t be resumed. Please try again later.',
};
