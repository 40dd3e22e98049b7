import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { forwardTo } from '../../../core/forwardTo';
import type { ProfileOperations } from '../../core/adapter/ProfileOperations';
import { isStoredInExtraDetails } from '../../core/profiles/profileMapper';
import { loadManagement } from '../account/loadManagement';
import { getProfiles } from '../account/profiles';
import type { Operations } from '../PellagonAdapter';
import { requirePellagonSignIn } from '../signIn/requirePellagonSignIn';

export const profileOperations: Operations<ProfileOperations> = {
  ...forwardTo(loadManagement, 'createProfile', 'deleteProfile', 'setPinForProfile', 'verifyProfilePin'),

  getProfiles() {
    return getProfiles(this);
  },

  async getProfile(profileId) {
    const profile = (await this.getProfiles()).find(({ id }) => id === profileId);
    if (!profile) throw new MWError(MWErrorType.ProfileNotFound, `No profile ${profileId}`);
    return profile;
  },

  setNameForProfile(profile, name) {
    return this.profiles.run((updater) => updater.update(profile, { name }));
  },

  async setDataForProfile(profile, key, value) {
    if (isStoredInExtraDetails(key) || key === 'pinState') {
      return this.profiles.run((updater) => updater.update(profile, { [key]: value }));
    }
    throw new MWError(MWErrorType.NotImplemented, `Setting ${key} for profile is not implemented!`);
  },

  setAvatar(profile, { id, url }) {
    return this.profiles.run((updater) => updater.update(profile, { avatarId: id, avatarUri: url }));
  },

  /** Not while the account has no room for this device: the viewer has just given the password. */
  isProfilePinVerificationPossible: () => requirePellagonSignIn().isFullyLoggedIn(),
};
