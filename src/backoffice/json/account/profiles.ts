import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { Log } from '../../../core/log';
import type { ProfileData, ProfileProperties } from '../../../model/account/profile';
import { isStoredInExtraDetails } from '../../core/profiles/profileMapper';
import type { ProfileJson } from '../../core/profiles/profileToJson';
import { Vrx8Api } from '../requests/Vrx8Api';
import type { Vrx8Requester } from '../requests/Vrx8Requester';
import type { Vrx8CatalogAdapter } from '../Vrx8CatalogAdapter';
import { freshnessHeaders } from '../viewing/freshness';

export const profileStore = (requester: Vrx8Requester) => ({
  fetchStored: ({ id }: ProfileData) =>
    requester.sendRequest(Vrx8Api.getProfile(id, freshnessHeaders({ noCache: true }))),
  store: ({ id }: ProfileData, json: ProfileJson) => requester.sendRequest(Vrx8Api.updateProfile(id, json)),
});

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
