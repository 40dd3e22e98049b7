import { waitingSubscription } from './manageSubscription';
import { packagePayment, packageResults } from './packages';
import { selectResult, subscriptionSummary } from './subscriptionResults';

export const registration = {
  accountActivation: {
    error: {
      accountAlreadyActive: 'This account is already active. You can sign in with it.',
      accountWithGivenEmailDoesntExist: 'There’s no account with this name or address.',
      networkProblem: 'We couldn’t send the e-mail. Check your connection and try again.',
    },
    success: {
      resend: 'A new e-mail is on its way',
    },
  },
  cancelSubscription: waitingSubscription,
  activation: {
    title: 'Activate your account',
    code: 'Code from our e-mail',
    codeRefused: 'This code is wrong, or too old.',
    active: {
      title: 'Your account is active',
      message: 'You can sign in now.',
    },
    alreadyActive: {
      title: 'Your account is active already',
      message: 'There is nothing left to do but to sign in.',
    },
    refused: {
      title: 'That didn’t work',
      message: 'The link or its code is too old, or incomplete. Sign in, and we can send you a new e-mail.',
    },
    unreachable: {
      title: 'We can’t activate it right now',
      message: 'Please try again in a moment.',
    },
  },
  activationLink: 'If you can’t find the e-mail, we can send you a new one.',
  alreadyRegistered: 'There is an account with this address already. Open the link in our e-mail to activate it.',
  errors: {
    accountAlreadyActive: 'You have an account with us already. Sign in with it.',
    autologinError: 'Your account is ready, but we couldn’t sign you in. Please sign in yourself.',
    confirmPassword: {
      notEmpty: 'Type the password again',
      valuesDontMatch: 'The passwords are not the same',
    },
    configuration: {
      message: 'We can’t create an account right now. Please try again later.',
      title: 'Something went wrong',
    },
    default: 'Please check this entry',
    email: {
      activeAccountWithEmailExists: 'There is an account with this address already. Choose another one.',
      inactiveAccountWithEmailExists: 'There is an account with this address already. Choose another one.',
      notEmpty: 'Enter your e-mail address',
      unknown: 'This doesn’t look like an e-mail address',
    },
    firstName: {
      notEmpty: 'Enter your first name',
    },
    password: {
      notEmpty: 'Choose a password',
      unknown: 'This password isn’t accepted. Try a longer one, with capitals, digits and signs.',
      valuesDontMatch: 'The passwords are not the same',
    },
    username: {
      activeAccountWithUsernameExists: 'This name is taken. Choose another one.',
      inactiveAccountWithUsernameExists: 'This name is taken. Choose another one.',
      notEmpty: 'Choose a user name',
    },
  },
  form: {
    confirmPassword: 'Password again',
    email: 'E-mail address',
    firstName: 'First name',
    password: 'Password',
    pin: 'PIN (until you choose one, it is {{defaultProfilePin}})',
    surname: 'Last name',
    username: 'User name',
  },
  mailSent: 'A new e-mail is on its way. Open the link in it, then sign in.',
  registration: 'Create your account',
  registrationResult: {
    error: {
      title: 'That didn’t work',
    },
    startWatching: 'Start watching',
    success: {
      accountCreated: 'Sign in to fill in the last few details.',
      message: 'Open the link in the e-mail that we sent you, then sign in here.',
      startWatchingMessage: 'Everything is ready for you.',
      title: 'Your account is ready',
    },
  },
  payment: packagePayment,
  selectResult: { ...selectResult, ...packageResults },
  subscriptionSummary,
  resend: 'Send a new e-mail',
  unexpectedError: {
    message: 'We couldn’t send the e-mail. Please try again.',
    title: 'Something went wrong',
  },
  updateResult: {
    success: {
      message: 'Your account is complete. Enjoy!',
      startWatching: 'Start watching',
      title: 'That’s all',
    },
  },
};
