/** The plan that a new account comes with. */
export const packagePayment = { purchase: 'Get this plan' };

export const packageResults = {
  registrationIncomplete: {
    title: 'Your account isn’t ready yet',
    message: 'The plan that you chose hasn’t been paid for yet.',
  },
  paymentPossibleOnAnotherDevice: {
    title: 'Choose your plan on another device',
    message:
      'You can’t pay on this device. Sign in on your phone or computer, choose a plan there, and come back here.',
  },
  purchaseNotAllowed: {
    title: 'There’s no plan to choose',
    message: 'No plan can be bought at the moment, on any device. Please contact customer service.',
  },
};

export const noActiveSubscription = {
  title: 'We found no plan',
  message: 'Your account has none yet. If you have just paid, try again in a moment.',
};
