/*
 * Builds the requests that list, register, update and remove the devices of an account. Those that
 * carry push tokens, or get them in the answer, are marked secret.
 */
import { Vrx8Endpoints } from '../protocol/endpoints';
import type { Vrx8Request } from '../Vrx8Request';
import { requestTo, withBody, withSecretBody } from '../Vrx8Request';

/** The answer holds the devices' tokens for push notifications. */
export function getDevices(): Vrx8Request {
  return { ...requestTo(Vrx8Endpoints.getDevices, {}), secret: true };
}

export function registerDevice(device: { uid: string; name: string; token?: string }): Vrx8Request {
  // Without a token the field is missing from the body, as `JSON.stringify` skips undefined
  // values.
  return withSecretBody(requestTo(Vrx8Endpoints.registerDevice, {}), device);
}

export function updateDeviceNotificationId(deviceId: string, token: string): Vrx8Request {
  return withSecretBody(requestTo(Vrx8Endpoints.updateDeviceNotificationId, { deviceId }), { token });
}

/** An account has only so many removals. */
export function unregisterDevices(uids: readonly string[]): Vrx8Request {
  return { ...withBody(requestTo(Vrx8Endpoints.unregisterDevices, {}), { uids }), doNotRepeat: true };
}
