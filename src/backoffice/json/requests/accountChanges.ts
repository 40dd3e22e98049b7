import type { ConsentState } from '../../../model/account/customer';
import type { AccountData } from '../../../model/account/registration';
import type { JsonRequest } from '../../core/http/JsonRequest';
import { requestTo, withBody, withSecretBody } from '../../core/http/JsonRequest';
import { Vrx8Endpoints } from '../protocol/endpoints';

export function getAccount(): JsonRequest {
  return { ...requestTo(Vrx8Endpoints.getAccount, {}), secret: true };
}

/** Fields that are left out stay as they are. */
export function updateAccount(fields: AccountData): JsonRequest {
  return withSecretBody(requestTo(Vrx8Endpoints.updateAccount, {}), fields);
}

export function finishAccountRegistration(): JsonRequest {
  return { ...requestTo(Vrx8Endpoints.finishAccountRegistration, {}), isRefusalExpected: true };
}

export function requestEmailChange(): JsonRequest {
  return { ...requestTo(Vrx8Endpoints.requestEmailChange, {}), doNotRepeat: true };
}

export function verifyChangeEmailCode(code: string): JsonRequest {
  return withSecretBody(requestTo(Vrx8Endpoints.verifyChangeEmailCode, {}), { code });
}

export function verifyNewEmail(email: string, code: string): JsonRequest {
  return { ...withSecretBody(requestTo(Vrx8Endpoints.verifyNewEmail, {}), { email, code }), doNotRepeat: true };
}

export function requestAccountDelete(): JsonRequest {
  return { ...requestTo(Vrx8Endpoints.requestAccountDelete, {}), doNotRepeat: true };
}

export function deleteAccount(code: string): JsonRequest {
  return { ...withSecretBody(requestTo(Vrx8Endpoints.deleteAccount, {}), { code }), endsSession: true };
}

export function setConsent(profileId: string, name: string, version: string, status: ConsentState): JsonRequest {
  return withBody(requestTo(Vrx8Endpoints.setConsent, { profileId, name }), { version, status });
}
