import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import { Vrx8ErrorCode } from '../../src/backoffice/json/protocol/errorCodes';
import { ConsentState } from '../../src/model/account/customer';
import { orNotFound, Refusal } from '../server/jsonReply';
import type { JsonRecord, OperatorRequest } from '../server/request';
import { jsonBodyOf, requireText } from '../server/request';
import type { BackOfficeHandlers } from './call';
import { requireProfile } from './call';

const CHANGEABLE_FIELDS = ['name', 'avatarUri', 'avatarId', 'requiresPin', 'attributes'];

export const profileHandlers = {
  getProfiles: ({ household }) => [...household.profiles.values()].map((profile) => profile.json),

  getProfile: (call, { profileId }) => requireProfile(call, profileId).json,

  createProfile({ request, household }) {
    const fields = changeableFieldsOf(request);
    requireText(fields.name, 'name');
    if (!household.hasRoomForProfile) {
      throw new Refusal(HttpStatus.Conflict, 'No room for another profile', Vrx8ErrorCode.MaxActiveProfiles);
    }
    return household.addProfile(fields).json;
  },

  updateProfile(call, { profileId }) {
    const profile = requireProfile(call, profileId);
    profile.json = { ...profile.json, ...changeableFieldsOf(call.request) };
    return profile.json;
  },

  deleteProfile(call, { profileId }) {
    const { mainProfile, profiles } = call.household;
    if (requireProfile(call, profileId) === mainProfile)
      throw new Refusal(HttpStatus.Forbidden, 'The main profile stays');
    profiles.delete(profileId);
  },

  getConsentInfoList(call, { profileId }) {
    const { consents } = requireProfile(call, profileId);
    return Object.fromEntries(orNotFound(consents.size > 0 ? consents : undefined, 'answer'));
  },

  setConsent(call, { profileId, name }) {
    const body = jsonBodyOf(call.request);
    const status = Object.values(ConsentState).find((state) => state === body.status);
    if (!status) throw new Refusal(HttpStatus.BadRequest, 'status: expected the state of a consent');
    const answer = { version: requireText(body.version, 'version'), status, date: new Date(call.nowMs).toISOString() };
    requireProfile(call, profileId).consents.set(name, answer);
  },
} satisfies Partial<BackOfficeHandlers>;

function changeableFieldsOf(request: OperatorRequest): JsonRecord {
  return Object.fromEntries(Object.entries(jsonBodyOf(request)).filter(([name]) => CHANGEABLE_FIELDS.includes(name)));
}
