import type { Vrx8Request } from '../Vrx8Request';
import { requestTo } from '../Vrx8Request';
import { Vrx8Endpoints } from '../wire/endpoints';

export function getProfiles(): Vrx8Request {
  return requestTo(Vrx8Endpoints.getProfiles, {});
}

export function getProfile(profileId: string): Vrx8Request {
  return requestTo(Vrx8Endpoints.getProfile, { profileId });
}

export function getConsentInfoList(profileId: string): Vrx8Request {
  return requestTo(Vrx8Endpoints.getConsentInfoList, { profileId });
}

export function getDevices(): Vrx8Request {
  return requestTo(Vrx8Endpoints.getDevices, {});
}

export function registerDevice(device: { uid: string; name: string; token?: string }): Vrx8Request {
  return { ...requestTo(Vrx8Endpoints.registerDevice, {}), body: JSON.stringify(device) };
}
