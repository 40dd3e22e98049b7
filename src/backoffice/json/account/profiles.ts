import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { Log } from '../../../core/log';
import type { ProfileData, ProfileProperties } from '../../../model/account/profile';
import type { Vrx8PinPurpose } from '../../transport/protocol/vocabulary';
import { Vrx8Api } from '../../transport/Vrx8Api';
import { handleCheckPinError } from '../errors/customerErrors';
import { isStoredInExtraDetails } from '../mappers/profileMapper';
import type { Vrx8CatalogAdapter } from '../Vrx8CatalogAdapter';

export async function setDataForProfile<Key extends keyof ProfileProperties>(
  adapter: Vrx8CatalogAdapter,
  profile: ProfileData,
  key: Key,
  value: ProfileProperties[Key],
): Promise<void> {
  if (isStoredInExtraDetails(key) || key === 'pinState') return adapter.updateProfile(profile, { [key]: value });
  Log.error('Vrx8Profiles', 'Setting', key, 'for profile is not implemented!');
  throw new MWError(MWErrorType.NotImplemented);
}

export async function checkPin(adapter: Vrx8CatalogAdapter, pin: string, purpose: Vrx8PinPurpose): Promise<void> {
  await adapter.vrx8Requester.sendRequest(Vrx8Api.checkPin(pin, purpose)).catch(handleCheckPinError);
}
