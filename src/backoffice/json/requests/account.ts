import type { JsonRequest } from '../../core/http/JsonRequest';
import { requestTo, withSecretBody } from '../../core/http/JsonRequest';
import { Vrx8Endpoints } from '../protocol/endpoints';
import type { Vrx8PinPurpose } from '../protocol/vocabulary';

export function checkPin(pin: string, purpose: Vrx8PinPurpose): JsonRequest {
  return { ...withSecretBody(requestTo(Vrx8Endpoints.checkPin, {}), { pin, purpose }), isRefusalExpected: true };
}

export function getConsentInfoList(profileId: string): JsonRequest {
  return requestTo(Vrx8Endpoints.getConsentInfoList, { profileId });
}
