export const externalLogin = {
  qrLogin: {
    description: 'Scan the code with your phone’s camera.',
    error: 'We couldn’t get a sign-in code.',
    qrCodeExpired: 'This code is no longer valid.',
    refresh: 'Get a new code',
    refreshAvailableIn_one: 'You can try again in 1 second.',
    refreshAvailableIn_other: 'You can try again in {{count}} seconds.',
    title: 'Sign in with your phone',
  },
  userCode: {
    enterSignInCode: 'Or open this address and enter:',
    refresh: 'Get a new code',
    title: 'Sign in with your phone or computer',
  },
};
