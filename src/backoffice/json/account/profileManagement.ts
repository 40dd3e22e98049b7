import { isErrorOfType, MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { Log } from '../../../core/log';
import type { ProfileData, ProfileProperties } from '../../../model/account/profile';
import { PinState, ProfileType } from '../../../model/account/profile';
import type { ProfileCreation } from '../../core/adapter/ProfileOperations';
import { findProfileInJson } from '../../core/profiles/profileMapper';
import { notUpdated, retype } from '../../core/retype';
import { handleCreateProfileError } from '../errors/accountErrors';
import { Vrx8Api } from '../requests/Vrx8Api';
import type { Vrx8CatalogAdapter } from '../Vrx8CatalogAdapter';

const TAG = 'Vrx8Profiles';

/** In two steps, since the back office takes no settings with a new profile. */
export async function createProfile(
  adapter: Vrx8CatalogAdapter,
  properties: Partial<ProfileProperties>,
  _pin?: string,
  begun?: ProfileData,
): Promise<ProfileCreation> {
  const { name, pinState } = properties;
  if (!name) {
    Log.error(TAG, 'Cannot create profile without a name!');
    return notCreated();
  }
  const requiresPin = pinState === PinState.ProfilePinRequired;
  const request = Vrx8Api.createProfile({ name, requiresPin, avatarUri: null, parentalRatingLevels: {} });
  let profile = begun;
  try {
    profile ??= findProfileInJson(await adapter.vrx8Requester.sendRequest(request));
  } catch (error) {
    return notCreated(handleCreateProfileError(error));
  }
  if (!profile) return notCreated();
  const created = profile;
  return adapter.profiles
    .run((updater) => updater.create(created, properties))
    .then(
      () => ({ profileCreated: true }),
      (error) => ({ profileCreated: true, error: MWError.fromUnknown(error) }),
    );
}

export async function deleteProfile({ vrx8Requester }: Vrx8CatalogAdapter, { id }: ProfileData): Promise<void> {
  try {
    await vrx8Requester.sendRequest(Vrx8Api.deleteProfile(id));
  } catch (error) {
    // Also what a repeated request hears when the answer to the first was lost.
    if (isErrorOfType(error, MWErrorType.HttpNotFound)) return;
    throw retype(error, MWErrorType.ProfileDeletionFailure);
  }
}

/** The PIN is the account's. */
export async function setPinForProfile(adapter: Vrx8CatalogAdapter, profile: ProfileData, pin: string): Promise<void> {
  if (profile.type !== ProfileType.Main) {
    Log.error(TAG, 'Vrx8 does not support setting PIN on profile other than main.');
    throw new MWError(MWErrorType.ProfileUpdateFailure);
  }
  try {
    const { firstName, surname } = await adapter.getAccount();
    await adapter.updateAccount({ firstName, surname, pin });
  } catch (error) {
    Log.error(TAG, 'Error setting pin', error);
    throw notUpdated(error);
  }
}

function notCreated(error = new MWError(MWErrorType.ProfileCreationFailure)): ProfileCreation {
  return { profileCreated: false, error };
}
