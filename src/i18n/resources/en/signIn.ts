/** What the first form does without of the family "credentials". */
export const laterCredentials = {
  continue: 'Continue',
  fill: 'Use a test account',
  goBack: 'Go back',
  handsFree: 'This device signs in by itself.',
  registrationNotAvailable: {
    message: 'Please contact customer service to open an account.',
    title: 'New accounts',
  },
  sessionTransfer: {
    failed: {
      message: 'Get a new code on the other screen, and try again.',
      title: 'The other device isn’t signed in',
    },
    finished: {
      message: 'It goes on by itself in a moment.',
      title: 'The other device is signed in',
    },
  },
  userCode: 'Code',
  userCodeMessage: {
    confirmMessage: 'Check that this is the code on the other screen.',
    enterMessage: 'Enter the code that the other screen shows.',
    title: 'Sign in on another device',
  },
  windowBlocked: 'Your browser blocked the sign-in window. Allow pop-ups for this page, then try again.',
};

export const appStoreBanner = {
  accountSettings: 'Account settings',
  downloadNow: 'Get the app',
};
