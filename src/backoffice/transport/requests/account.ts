/*
 * Builds the requests about the account of the signed-in viewer and the consents of a profile, and
 * sends nothing itself. Each builder fills in a row of `Vrx8Endpoints`, adds a body where one is
 * needed, and sets flags for whoever sends it.
 */
import type { ConsentState } from '../../../model/account/customer';
import type { AccountData } from '../../../model/account/registration';
import { Vrx8Endpoints } from '../protocol/endpoints';
import type { Vrx8PinPurpose } from '../protocol/vocabulary';
import type { Vrx8Request } from '../Vrx8Request';
import { requestTo, withBody, withSecretBody } from '../Vrx8Request';

export function getAccount(): Vrx8Request {
  return { ...requestTo(Vrx8Endpoints.getAccount, {}), secret: true };
}

/** Fields that are left out stay as they are. */
export function updateAccount(fields: AccountData): Vrx8Request {
  return withSecretBody(requestTo(Vrx8Endpoints.updateAccount, {}), fields);
}

export function checkPin(pin: string, purpose: Vrx8PinPurpose): Vrx8Request {
  // Though it is a POST to the account service, `Vrx8Requester` makes an exception for it, as
  // checking a PIN changes nothing.
  return { ...withSecretBody(requestTo(Vrx8Endpoints.checkPin, {}), { pin, purpose }), isRefusalExpected: true };
}

export function finishAccountRegistration(): Vrx8Request {
  return { ...requestTo(Vrx8Endpoints.finishAccountRegistration, {}), isRefusalExpected: true };
}

export function requestEmailChange(): Vrx8Request {
  return { ...requestTo(Vrx8Endpoints.requestEmailChange, {}), doNotRepeat: true };
}

export function verifyChangeEmailCode(code: string): Vrx8Request {
  return withSecretBody(requestTo(Vrx8Endpoints.verifyChangeEmailCode, {}), { code });
}

export function verifyNewEmail(email: string, code: string): Vrx8Request {
  return { ...withSecretBody(requestTo(Vrx8Endpoints.verifyNewEmail, {}), { email, code }), doNotRepeat: true };
}

export function requestAccountDelete(): Vrx8Request {
  return { ...requestTo(Vrx8Endpoints.requestAccountDelete, {}), doNotRepeat: true };
}

export function deleteAccount(code: string): Vrx8Request {
  return { ...withSecretBody(requestTo(Vrx8Endpoints.deleteAccount, {}), { code }), doNotRepeat: true };
}

export function getConsentInfoList(profileId: string): Vrx8Request {
  return requestTo(Vrx8Endpoints.getConsentInfoList, { profileId });
}

export function setConsent(profileId: string, name: string, version: string, status: ConsentState): Vrx8Request {
  // Profile and name become path segments, so an empty text, "." or ".." throws here, before
  // anything is sent. Version and status travel in the body.
  return withBody(requestTo(Vrx8Endpoints.setConsent, { profileId, name }), { version, status });
}
