import { endpoint } from '../../core/http/endpoint';
import { Vrx8Query, Vrx8Service } from './paths';

const { Accounts } = Vrx8Service;

/** For somebody who has no account yet, can't sign in to it, or follows the link of a mail. They need no token. */
export const RegistrationEndpoints = {
  getRegistrationConfiguration: endpoint('GET', Accounts, Vrx8Query.RegistrationConfiguration),
  validateAccount: endpoint('POST', Accounts, Vrx8Query.Validate),
  registerAccount: endpoint('POST', Accounts, Vrx8Query.Account),
  sendAccountActivationNotification: endpoint('POST', Accounts, Vrx8Query.SendConfirmationNotification),
  activateAccount: endpoint('POST', Accounts, Vrx8Query.Confirm),
  resetPassword: endpoint('POST', Accounts, Vrx8Query.ForgotPassword),
  setPassword: endpoint('PUT', Accounts, Vrx8Query.ForgotPassword),
  confirmChangeEmail: endpoint('POST', Accounts, Vrx8Query.ConfirmChangeEmail),
} as const;
