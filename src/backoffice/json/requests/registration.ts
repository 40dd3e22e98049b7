import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import type { ConsentState } from '../../../model/account/customer';
import type { AccountData } from '../../../model/account/registration';
import { HttpStatus } from '../../core/http/httpVocabulary';
import type { JsonRequest } from '../../core/http/JsonRequest';
import { onlyOnce, requestTo, withSecretBody } from '../../core/http/JsonRequest';
import { RegistrationEndpoints } from '../protocol/registrationEndpoints';

export function getRegistrationConfiguration(): JsonRequest {
  return requestTo(RegistrationEndpoints.getRegistrationConfiguration, {});
}

export function validateAccount(account: AccountData): JsonRequest {
  return withSecretBody(requestTo(RegistrationEndpoints.validateAccount, {}), account);
}

export function registerAccount(account: AccountData, consents: Readonly<Record<string, ConsentState>>): JsonRequest {
  return onlyOnce(RegistrationEndpoints.registerAccount, { ...account, consents });
}

export function sendAccountActivationNotification(usernameOrEmail: string): JsonRequest {
  return onlyOnce(RegistrationEndpoints.sendAccountActivationNotification, { usernameOrEmail });
}

export function activateAccount(accountId: string, code: string): JsonRequest {
  return onlyOnce(RegistrationEndpoints.activateAccount, { accountId, code });
}

export function resetPassword(usernameOrEmail: string): JsonRequest {
  return onlyOnce(RegistrationEndpoints.resetPassword, { usernameOrEmail });
}

export function setPassword(password: string, token: string): JsonRequest {
  return {
    ...onlyOnce(RegistrationEndpoints.setPassword, { password, token }),
    // Here a 401 is about the link's token. Left to the requester, it would pass for a lapsed sign-in.
    onInvalidResponse({ status }) {
      if (status === HttpStatus.Unauthorized) throw new MWError(MWErrorType.HttpUnauthorized, 'The link has expired');
    },
  };
}

export function confirmChangeEmail(token: string): JsonRequest {
  return onlyOnce(RegistrationEndpoints.confirmChangeEmail, { token });
}
