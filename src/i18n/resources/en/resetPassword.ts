/** What the start does without of the family "resetPassword". */
export const laterResetPassword = {
  confirmNewPassword: 'New password again',
  errors: {
    emailOrUsername: {
      accountDoesntExist: 'There’s no account with this name or address',
      unexpectedError: 'We couldn’t send the e-mail. Please try again.',
      unknown: 'We couldn’t send the e-mail. Please try again.',
    },
    password: {
      invalidValue: 'This password isn’t accepted. Try a longer one, with capitals, digits and signs.',
      valuesDontMatch: 'The passwords are not the same',
    },
    token: {
      expired: {
        message: 'For your safety, a link is good for a short time only. Ask for a new one.',
        title: 'This link has expired',
      },
      invalid: {
        message: 'It may have been used already. Ask for a new one.',
        title: 'This link doesn’t work',
      },
    },
  },
  linkResend: 'Send it again',
  linkResendPrompt: 'No e-mail after a few minutes? Look in your spam folder, or let us send it again.',
  linkSentMessage: 'Open the link in it to choose a new password.',
  linkSentTitle: 'We have sent you an e-mail',
  newPassword: 'New password',
  proceedInApp: {
    message: 'Open the app and sign in with your new password.',
    title: 'Your password has been changed',
  },
  recoverPassword: 'Send me a link',
  resendAvailableIn: 'You can send it again in',
  resetPassword: 'Ask for a new link',
  resetSuccess: {
    message: 'You can sign in with it now.',
    title: 'Your password has been changed',
  },
  screenTitle: 'Forgotten your password?',
  username: 'E-mail address or user name',
};
