/*
 * Builds the requests for registering, activating an account, and setting a password or confirming
 * an e-mail address by link. Apart from reading the configuration, all of them have a secret body.
 * Most go through `onlyOnce`; validating an account doesn't, so it may be repeated.
 */
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import type { ConsentState } from '../../../model/account/customer';
import type { AccountData } from '../../../model/account/registration';
import { HttpStatus } from '../../core/http/httpVocabulary';
import type { Endpoint } from '../protocol/endpoints';
import { RegistrationEndpoints } from '../protocol/endpoints';
import type { Vrx8Request } from '../Vrx8Request';
import { requestTo, withSecretBody } from '../Vrx8Request';

export function getRegistrationConfiguration(): Vrx8Request {
  return requestTo(RegistrationEndpoints.getRegistrationConfiguration, {});
}

export function validateAccount(account: AccountData): Vrx8Request {
  return withSecretBody(requestTo(RegistrationEndpoints.validateAccount, {}), account);
}

export function registerAccount(account: AccountData, consents: Readonly<Record<string, ConsentState>>): Vrx8Request {
  // `consents` comes last and would replace a field of that name in `account`.
  return onlyOnce(RegistrationEndpoints.registerAccount, { ...account, consents });
}

export function sendAccountActivationNotification(usernameOrEmail: string): Vrx8Request {
  return onlyOnce(RegistrationEndpoints.sendAccountActivationNotification, { usernameOrEmail });
}

export function activateAccount(accountId: string, code: string): Vrx8Request {
  return onlyOnce(RegistrationEndpoints.activateAccount, { accountId, code });
}

export function resetPassword(usernameOrEmail: string): Vrx8Request {
  return onlyOnce(RegistrationEndpoints.resetPassword, { usernameOrEmail });
}

export function setPassword(password: string, token: string): Vrx8Request {
  return {
    ...onlyOnce(RegistrationEndpoints.setPassword, { password, token }),
    // Here a 401 is about the link's token. Left to the requester, it would pass for a lapsed sign-in.
    onInvalidResponse({ status }) {
      // Any other failed status passes through here without an exception and is left to the
      // sender's usual handling.
      if (status === HttpStatus.Unauthorized) throw new MWError(MWErrorType.HttpUnauthorized, 'The link has expired');
    },
  };
}

export function confirmChangeEmail(token: string): Vrx8Request {
  return onlyOnce(RegistrationEndpoints.confirmChangeEmail, { token });
}

/** Each of these sends a mail or uses up a code: repeated, it would void that mail, or be refused though it worked. */
function onlyOnce(endpoint: Endpoint, body: object): Vrx8Request {
  // The type `Endpoint` no longer knows the path's parameters, so the compiler accepts the empty
  // object for any row. Hand over only rows without a ":name"; otherwise `encodeSegment` gets
  // undefined and throws.
  return { ...withSecretBody(requestTo(endpoint, {}), body), doNotRepeat: true };
}
