export const credentials = {
  accountNotActivated: 'Open the link in the e-mail that we sent you, then sign in again.',
  accountNotActivatedTitle: 'Your account isn’t activated yet',
  browseWithoutAccount: 'Look around',
  backOfficeOffline: 'We can’t reach the service right now. Check your connection, or try again in a moment.',
  connectionProblem: 'Connection problem',
  customerNotSubscribed: 'This account has no active subscription.',
  login: 'Sign in',
  password: 'Password',
  registerAccount: 'Create account',
  tryAgain: '$t(common.tryAgain)',
  username: 'User name',
};

export const resetPassword = {
  goToResetPassword: 'Forgotten your password?',
};
