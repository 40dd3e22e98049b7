import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { getRandomString } from '../../../core/random';
import { ProfileType } from '../../../model/account/profile';
import type { ProfileOperations } from '../../core/adapter/ProfileOperations';
import { isStoredInExtraDetails } from '../../core/profileMapper';
import { loadManagement } from '../account/loadManagement';
import { getProfiles } from '../account/profiles';
import type { Operations } from '../PellagonAdapter';
import { requirePellagonSignIn } from '../signIn/requirePellagonSignIn';

const ID_LENGTH = 12;

export const profileOperations: Operations<ProfileOperations> = {
  getProfiles() {
    return getProfiles(this);
  },

  async getProfile(profileId) {
    const profile = (await this.getProfiles()).find(({ id }) => id === profileId);
    if (!profile) throw new MWError(MWErrorType.ProfileNotFound, `No profile ${profileId}`);
    return profile;
  },

  /** The service takes any id. */
  async createProfile({ name = '', ...settings }, _pin, begun) {
    const profile = begun ?? { id: getRandomString(ID_LENGTH), name, type: ProfileType.Normal };
    try {
      await this.profiles.update(profile, { name, ...settings });
      return { profileCreated: true };
    } catch (error) {
      return { profileCreated: false, error: MWError.fromUnknown(error) };
    }
  },

  setNameForProfile(profile, name) {
    return this.profiles.update(profile, { name });
  },

  async setDataForProfile(profile, key, value) {
    if (isStoredInExtraDetails(key) || key === 'pinState') return this.profiles.update(profile, { [key]: value });
    throw new MWError(MWErrorType.NotImplemented, `Setting ${key} for profile is not implemented!`);
  },

  setAvatar(profile, { id, url }) {
    return this.profiles.update(profile, { avatarId: id, avatarUri: url });
  },

  async setPinForProfile(profile, pin) {
    return (await loadManagement()).setPinForProfile(this, profile, pin);
  },

  /** Not while the account has no room for this device: the viewer has just given the password. */
  isProfilePinVerificationPossible: () => requirePellagonSignIn().isFullyLoggedIn(),

  async verifyProfilePin(_profile, pin) {
    return (await loadManagement()).verifyProfilePin(this, pin);
  },
};
