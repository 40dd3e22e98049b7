import type { ConsentState } from '../../../model/account/customer';
import type { AccountData } from '../../../model/account/registration';
import type { JsonRequest } from '../../core/http/JsonRequest';
import { requestTo, withBody, withSecretBody } from '../../core/http/JsonRequest';
import { Vrx8Endpoints } from '../protocol/endpoints';
import type { Vrx8PinPurpose } from '../protocol/vocabulary';

export function getAccount(): JsonRequest {
  return { ...requestTo(Vrx8Endpoints.getAccount, {}), secret: true };
}

/** Fields that are left out stay as they are. */
export function updateAccount(fields: AccountData): JsonRequest {
  return withSecretBody(requestTo(Vrx8Endpoints.updateAccount, {}), fields);
}

export function checkPin(pin: string, purpose: Vrx8PinPurpose): JsonRequest {
  return { ...withSecretBody(requestTo(Vrx8Endpoints.checkPin, {}), { pin, purpose }), isRefusalExpected: true };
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

export function getConsentInfoList(profileId: string): JsonRequest {
  return requestTo(Vrx8Endpoints.getConsentInfoList, { profileId });
}

export function setConsent(profileId: string, name: string, version: string, status: ConsentState): JsonRequest {
  return withBody(requestTo(Vrx8Endpoints.setConsent, { profileId, name }), { version, status });
}
