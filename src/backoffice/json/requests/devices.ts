import type { JsonRequest } from '../../core/http/JsonRequest';
import { requestTo, withBody, withSecretBody } from '../../core/http/JsonRequest';
import { Vrx8Endpoints } from '../protocol/endpoints';

/** The answer holds the devices' tokens for push notifications. */
export function getDevices(): JsonRequest {
  return { ...requestTo(Vrx8Endpoints.getDevices, {}), secret: true };
}

export function registerDevice(device: { uid: string; name: string; token?: string }): JsonRequest {
  return withSecretBody(requestTo(Vrx8Endpoints.registerDevice, {}), device);
}

export function updateDeviceNotificationId(deviceId: string, token: string): JsonRequest {
  return withSecretBody(requestTo(Vrx8Endpoints.updateDeviceNotificationId, { deviceId }), { token });
}

/** An account has only so many removals. */
export function unregisterDevices(uids: readonly string[]): JsonRequest {
  return { ...withBody(requestTo(Vrx8Endpoints.unregisterDevices, {}), { uids }), doNotRepeat: true };
}
