import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import { Vrx8ErrorCode } from '../../src/backoffice/transport/protocol/errorCodes';
import type { Device } from '../household/Household';
import { orNotFound, Refusal } from '../server/jsonReply';
import { jsonBodyOf, optionalText, requireText, requireTexts } from '../server/request';
import type { BackOfficeHandlers, Call } from './call';

export const deviceHandlers = {
  getDevices: ({ household }) => [...household.devices.values()].map(deviceJson),

  registerDevice({ request, household: { devices, account } }) {
    const body = jsonBodyOf(request);
    const uid = requireText(body.uid, 'uid');
    if (account.limits && !devices.has(uid) && devices.size >= account.limits.devices) {
      throw new Refusal(HttpStatus.Forbidden, 'No room for another device');
    }
    const device = {
      uid,
      name: optionalText(body.name) ?? '',
      externalNotificationSystemDeviceId: optionalText(body.token),
      downloads: devices.get(uid)?.downloads ?? new Map(),
    };
    devices.set(uid, device);
    return deviceJson(device);
  },

  updateDeviceNotificationId(call, { deviceId }) {
    const token = requireText(jsonBodyOf(call.request).token, 'token');
    requireDevice(call, deviceId).externalNotificationSystemDeviceId = token;
  },

  unregisterDevices({ request, household }) {
    const { devices, account } = household;
    const uids = requireTexts(jsonBodyOf(request).uids, 'uids').filter((uid) => devices.has(uid));
    if (account.limits && household.deviceRemovalCount + uids.length > account.limits.deviceRemovals) {
      throw new Refusal(HttpStatus.Forbidden, 'No removals left', Vrx8ErrorCode.DeviceRemovalLimitExceededException);
    }
    household.deviceRemovalCount += uids.length;
    for (const uid of uids) devices.delete(uid);
  },
} satisfies Partial<BackOfficeHandlers>;

export function requireDevice({ household }: Call, deviceId: string): Device {
  return orNotFound(household.devices.get(deviceId), 'device');
}

function deviceJson({ uid, name, externalNotificationSystemDeviceId }: Device): object {
  return { uid, name, externalNotificationSystemDeviceId };
}
