import { adapterContext } from '../../core/AdapterContext';
import type { ProfileOperations } from '../../core/adapter/ProfileOperations';
import { describeMain } from '../account/customer';
import { loadManagement } from '../account/loadManagement';
import { profileFromJson, profilesFromJson } from '../mappers/profileMapper';
import type { Operations } from '../QuorinAdapter';
import { getProfile, getProfiles } from '../queries/account';

export const profileOperations: Operations<ProfileOperations> = {
  async getProfiles() {
    return profilesFromJson(await this.requester.ask(getProfiles), describeMain(adapterContext.viewer.mainProfileId));
  },

  async getProfile(profileId) {
    const { Profile } = await this.requester.ask(getProfile(profileId));
    return profileFromJson(Profile, describeMain(adapterContext.viewer.mainProfileId));
  },

  async createProfile(settings, _pin, begun) {
    return (await loadManagement()).createProfile(this, settings, begun);
  },

  async deleteProfile(profile) {
    return (await loadManagement()).deleteProfile(this, profile);
  },

  async setNameForProfile(profile, name) {
    return (await loadManagement()).configureProfile(this, profile, { name });
  },

  async setDataForProfile(profile, key, value) {
    return (await loadManagement()).configureProfile(this, profile, { [key]: value });
  },

  async setAvatar(profile, { id }) {
    return (await loadManagement()).configureProfile(this, profile, { avatarId: id });
  },

  async setPinForProfile(profile, pin) {
    return (await loadManagement()).setPinForProfile(this, profile, pin);
  },

  isProfilePinVerificationPossible: () => true,

  async verifyProfilePin(profile, pin) {
    return (await loadManagement()).verifyProfilePin(this, profile, pin);
  },
};
