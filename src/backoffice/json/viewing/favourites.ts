import { readEach, readRecord } from '../../../core/wire';
import type { ProfileData } from '../../../model/account/profile';
import { Vrx8Api } from '../requests/Vrx8Api';
import type { Vrx8CatalogAdapter } from '../Vrx8CatalogAdapter';

export async function getFavoriteChannels(
  { vrx8Requester }: Vrx8CatalogAdapter,
  { id }: ProfileData,
): Promise<string[]> {
  const json = await vrx8Requester.sendRequest(Vrx8Api.getFavoriteChannels(id));
  return readEach(json, 'favourites', (entry) => readRecord(entry, 'favourite').id('uid'));
}
