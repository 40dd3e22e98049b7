import { ConsentState } from '../../src/backoffice/core/wire/vocabulary';
import { CONSENTS } from '../cms/consents';
import { jsonBodyOf, requireText } from '../server/request';
import type { BackOfficeHandlers } from './call';
import { requireProfile } from './call';

const CHANGEABLE_FIELDS = ['name', 'avatarUri', 'avatarId', 'requiresPin', 'attributes'];
const SIGN_UP_DATE = '2024-03-01T09:00:00Z';

export const accountHandlers = {
  getProfiles: ({ household }) => [...household.profiles.values()].map((profile) => profile.json),

  getProfile: (call, { profileId }) => requireProfile(call, profileId).json,

  updateProfile(call, { profileId }) {
    const profile = requireProfile(call, profileId);
    const changes = Object.entries(jsonBodyOf(call.request)).filter(([name]) => CHANGEABLE_FIELDS.includes(name));
    profile.json = { ...profile.json, ...Object.fromEntries(changes) };
    return profile.json;
  },

  getConsentInfoList(call, { profileId }) {
    requireProfile(call, profileId);
    return Object.fromEntries(
      CONSENTS.map(({ name, version, type }) => {
        const status = type === 'MANDATORY' ? ConsentState.ACCEPT : ConsentState.REJECT;
        return [name, { version, status, date: SIGN_UP_DATE }];
      }),
    );
  },

  getDevices: ({ household }) => [...household.devices.values()],

  registerDevice({ request, household }) {
    const { uid, name, token } = jsonBodyOf(request);
    const device = {
      uid: requireText(uid, 'uid'),
      name: typeof name === 'string' ? name : '',
      externalNotificationSystemDeviceId: typeof token === 'string' ? token : undefined,
    };
    household.devices.set(device.uid, device);
    return device;
  },
} satisfies Partial<BackOfficeHandlers>;
