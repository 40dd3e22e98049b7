import { fieldsOf, idOf } from '../../../core/lenient';
import { compactMap, unique } from '../../../core/lists';
import { readEach } from '../../../core/wire';
import type { ChannelObject } from '../../../model/media/ChannelObject';
import type { MediaObject } from '../../../model/media/MediaObject';
import { adapterContext } from '../../core/AdapterContext';
import type { HeaderMap } from '../../core/http/JsonRequest';
import { channelsFromMediaArrayJson } from '../mappers/ChannelMapper';
import { mediaFromJson, supportedMediaFromJson } from '../mappers/ContentMapper';
import { Vrx8Api } from '../requests/Vrx8Api';
import type { Vrx8CatalogAdapter } from '../Vrx8CatalogAdapter';
import { assetsOfPage } from './assetsOfPage';
import { getAdultHeaders } from './query';

/** The ids travel in the address, whose length servers limit. */
const MOST_IDS_PER_REQUEST = 50;

export async function fetchAsset({ vrx8Requester }: Vrx8CatalogAdapter, id: string): Promise<unknown> {
  return vrx8Requester.sendRequest(Vrx8Api.getAssetById(id, adapterContext.language, getAdultHeaders()));
}

/** In the order of the ids, without those that the back office doesn't have. */
export async function fetchAssets(
  { vrx8Requester }: Vrx8CatalogAdapter,
  ids: readonly string[],
  headers: HeaderMap,
): Promise<unknown[]> {
  const idsLeft = unique(ids);
  const answers: Promise<unknown>[] = [];
  while (idsLeft.length > 0) {
    const request = Vrx8Api.getAssetsByIds(idsLeft.splice(0, MOST_IDS_PER_REQUEST), adapterContext.language, headers);
    answers.push(vrx8Requester.sendRequest(request));
  }
  const assets = (await Promise.all(answers)).flatMap(assetsOfPage);
  const byId = new Map(assets.map((asset) => [idOf(fieldsOf(asset).uid), asset]));
  return compactMap(ids, (id) => byId.get(id));
}

export async function getAssetById(adapter: Vrx8CatalogAdapter, id: string): Promise<MediaObject> {
  return mediaFromJson(await fetchAsset(adapter, id));
}

export async function getMediaByIds(adapter: Vrx8CatalogAdapter, ids: readonly string[]): Promise<MediaObject[]> {
  return readEach(await fetchAssets(adapter, ids, getAdultHeaders()), 'assets', supportedMediaFromJson);
}

export async function getChannelsByIds(adapter: Vrx8CatalogAdapter, ids: readonly string[]): Promise<ChannelObject[]> {
  return channelsFromMediaArrayJson(await fetchAssets(adapter, ids, {}));
}
