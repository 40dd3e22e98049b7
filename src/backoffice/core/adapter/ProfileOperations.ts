import type { MWError } from '../../../core/errors';
import type { Avatar } from '../../../model/account/Avatar';
import type { ProfileData, ProfileProperties } from '../../../model/account/profile';

export interface ProfileCreation {
  readonly profileCreated: boolean;
  /** With a created profile: some of its properties were not stored. */
  readonly error?: MWError;
}

/** What a new profile is made with. */
export interface ProfileConfiguration extends Partial<ProfileProperties> {
  /** Its own, where each profile has one. */
  readonly pin?: string;
}

export interface ProfileOperations {
  getProfiles(): Promise<ProfileData[]>;
  getProfile(profileId: string): Promise<ProfileData>;
  /** `begun` is what an earlier try has left behind: it gets what it still lacks, and no second one is made. */
  createProfile(properties: ProfileConfiguration, pin?: string, begun?: ProfileData): Promise<ProfileCreation>;
  deleteProfile(profile: ProfileData, pin?: string): Promise<void>;
  setNameForProfile(profile: ProfileData, name: string, pin?: string): Promise<void>;
  setDataForProfile<Key extends keyof ProfileProperties>(
    profile: ProfileData,
    key: Key,
    value: ProfileProperties[Key],
  ): Promise<void>;
  setAvatar(profile: ProfileData, avatar: Avatar): Promise<void>;
  setPinForProfile(profile: ProfileData, pin: string): Promise<void>;
  isProfilePinVerificationPossible(): boolean;
  /** Fails with `IncorrectPin`. */
  verifyProfilePin(profile: ProfileData, pin: string): Promise<void>;
}
