/*
 * Builds the requests that read, create, change and delete the profiles of an account.
 */
import { Vrx8Endpoints } from '../protocol/endpoints';
import type { Vrx8Request } from '../Vrx8Request';
import { requestTo, withBody } from '../Vrx8Request';

interface ProfileBody {
  readonly name: string;
  readonly requiresPin: boolean;
  /**
   * Null and undefined differ on the wire: null is sent as such, while an undefined field is left
   * out of the JSON.
   */
  readonly avatarUri?: string | null;
  readonly avatarId?: string;
  readonly parentalRatingLevels?: object;
  readonly attributes?: object;
}

export function getProfiles(): Vrx8Request {
  return requestTo(Vrx8Endpoints.getProfiles, {});
}

export function getProfile(profileId: string): Vrx8Request {
  return requestTo(Vrx8Endpoints.getProfile, { profileId });
}

export function createProfile(profile: ProfileBody): Vrx8Request {
  // Sent twice, it could leave two profiles, whereas an update names its profile in the path and
  // may be repeated.
  return { ...withBody(requestTo(Vrx8Endpoints.createProfile, {}), profile), doNotRepeat: true };
}

export function updateProfile(profileId: string, profile: ProfileBody): Vrx8Request {
  return withBody(requestTo(Vrx8Endpoints.updateProfile, { profileId }), profile);
}

export function deleteProfile(profileId: string): Vrx8Request {
  return requestTo(Vrx8Endpoints.deleteProfile, { profileId });
}
