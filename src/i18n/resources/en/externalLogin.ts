export const externalLogin = {
  qrLogin: {
    description: 'Scan the code with your phone’s camera.',
    error: 'We couldn’t get a sign-in code.',
    qrCodeExpired: 'This code is no longer valid.',
    refresh: 'Get a new code',
    refreshAvailableIn: 'You can try again in {{time}}.',
    title: 'Sign in with your phone',
  },
  userCode: {
    enterSignInCode: 'Or enter this code there:',
    refresh: 'Get a new code',
    title: 'Sign in with your phone or computer',
  },
};
