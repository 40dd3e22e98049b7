export const registration = {
  accountActivation: {
    error: {
      accountAlreadyActive: 'This account is already active. You can sign in with it.',
      accountWithGivenEmailDoesntExist: 'We don’t know an account with this name or address.',
      networkProblem: 'We couldn’t send the e-mail. Check your connection and try again.',
    },
  },
  activationLink: 'If you can’t find the e-mail, we can send you a new one.',
  alreadyRegistered: 'There is an account with this address already. Open the link in our e-mail to activate it.',
  login: 'Sign in',
  mailSent: 'A new e-mail is on its way. Open the link in it, then sign in.',
  registrationResult: {
    error: {
      title: 'That didn’t work',
    },
  },
  resend: 'Send a new e-mail',
  unexpectedError: {
    message: 'We couldn’t send the e-mail. Please try again.',
    title: 'Something went wrong',
  },
};
