import type { HeaderMap, JsonRequest } from '../../core/http/JsonRequest';
import { requestTo, withBody } from '../../core/http/JsonRequest';
import { Vrx8Endpoints } from '../protocol/endpoints';

interface ProfileBody {
  readonly name: string;
  readonly requiresPin: boolean;
  readonly avatarUri?: string | null;
  readonly avatarId?: string;
  readonly parentalRatingLevels?: object;
  readonly attributes?: object;
}

export function getProfiles(): JsonRequest {
  return requestTo(Vrx8Endpoints.getProfiles, {});
}

export function getProfile(profileId: string, additionalHeaders?: HeaderMap): JsonRequest {
  return { ...requestTo(Vrx8Endpoints.getProfile, { profileId }), additionalHeaders };
}

export function createProfile(profile: ProfileBody): JsonRequest {
  return { ...withBody(requestTo(Vrx8Endpoints.createProfile, {}), profile), doNotRepeat: true };
}

export function updateProfile(profileId: string, profile: ProfileBody): JsonRequest {
  return withBody(requestTo(Vrx8Endpoints.updateProfile, { profileId }), profile);
}

export function deleteProfile(profileId: string): JsonRequest {
  return requestTo(Vrx8Endpoints.deleteProfile, { profileId });
}
