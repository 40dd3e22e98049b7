import { forwardTo } from '../../../core/forwardTo';
import { adapterContext } from '../../core/AdapterContext';
import type { ProfileOperations } from '../../core/adapter/ProfileOperations';
import { describeMain } from '../account/customer';
import { loadManagement } from '../account/loadManagement';
import { profileFromJson, profilesFromJson } from '../mappers/profileMapper';
import type { Operations } from '../QuorinAdapter';
import { getProfile, getProfiles } from '../queries/account';

export const profileOperations: Operations<ProfileOperations> = {
  ...forwardTo(
    loadManagement,
    'createProfile',
    'deleteProfile',
    'setNameForProfile',
    'setDataForProfile',
    'setAvatar',
    'setPinForProfile',
    'verifyProfilePin',
  ),

  async getProfiles() {
    return profilesFromJson(await this.requester.ask(getProfiles), describeMain(adapterContext.viewer.mainProfileId));
  },

  async getProfile(profileId) {
    const { Profile } = await this.requester.ask(getProfile(profileId));
    return profileFromJson(Profile, describeMain(adapterContext.viewer.mainProfileId));
  },

  isProfilePinVerificationPossible: () => true,
};
