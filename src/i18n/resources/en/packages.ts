/** The plan that a new account comes with. */
export const packagePayment = { purchase: 'Get this plan' };

export const packageResults = {
  registrationIncomplete: { message: 'The plan that you chose hasn’t been paid for yet.' },
  paymentPossibleOnAnotherDevice: {
    title: 'Choose your plan on another device',
    message: 'You can’t pay on this one. Sign in on your phone or computer, choose a plan there, and come back here.',
  },
};

export const noActiveSubscription = {
  title: 'We found no plan',
  message: 'Your account has none yet. If you have just paid, try again in a moment.',
};
