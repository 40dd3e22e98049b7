import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import { Vrx8ErrorCode } from '../../src/backoffice/json/protocol/errorCodes';
import type { Device } from '../household/Household';
import { orNotFound, Refusal } from '../server/jsonReply';
import { jsonBodyOf, optionalText, requireText, requireTexts } from '../server/request';
import type { BackOfficeHandlers, Call } from './call';

export const deviceHandlers = {
  getDevices: ({ household }) => [...household.devices.values()].map(deviceJson),

  registerDevice({ request, household }) {
    const body = jsonBodyOf(request);
    const fields = {
      uid: requireText(body.uid, 'uid'),
      name: optionalText(body.name) ?? '',
      externalNotificationSystemDeviceId: optionalText(body.token),
    };
    // Where there is none, a device that it has already is refused too.
    const device = household.hasRoomForDevice && household.registerDevice(fields);
    if (device) return deviceJson(device);
    throw new Refusal(HttpStatus.Forbidden, 'No room for another device');
  },

  updateDeviceNotificationId(call, { deviceId }) {
    const token = requireText(jsonBodyOf(call.request).token, 'token');
    requireDevice(call, deviceId).externalNotificationSystemDeviceId = token;
  },

  unregisterDevices({ request, household }) {
    if (household.removeDevices(requireTexts(jsonBodyOf(request).uids, 'uids'))) return;
    throw new Refusal(HttpStatus.Forbidden, 'No removals left', Vrx8ErrorCode.DeviceRemovalLimitExceededException);
  },
} satisfies Partial<BackOfficeHandlers>;

export function requireDevice({ household }: Call, deviceId: string): Device {
  return orNotFound(household.devices.get(deviceId), 'device');
}

function deviceJson({ uid, name, externalNotificationSystemDeviceId }: Device): object {
  return { uid, name, externalNotificationSystemDeviceId };
}
