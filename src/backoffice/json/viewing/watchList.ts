import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { inGroups } from '../../../core/inGroups';
import { fieldsOf } from '../../../core/lenient';
import { unique } from '../../../core/lists';
import { Log } from '../../../core/log';
import type { Pages } from '../../../core/pages';
import { fetchWholeGeneratorContent } from '../../../core/pages';
import { readEach, readList, readRecord } from '../../../core/wire';
import type { ProfileData } from '../../../model/account/profile';
import { isEvent, isTitle } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { isSeriesEpisode } from '../../../model/media/mediaParts';
import { MediaType } from '../../../model/media/mediaTypes';
import type { Freshness, WatchListEntry } from '../../core/adapter/ViewingOperations';
import { supportedMediaFromJson } from '../mappers/ContentMapper';
import { Vrx8AssetType } from '../protocol/vocabulary';
import { Vrx8Api } from '../requests/Vrx8Api';
import type { Vrx8CatalogAdapter } from '../Vrx8CatalogAdapter';
import { freshnessHeaders } from './freshness';

const TAG = 'Vrx8WatchList';
const PAGE_SIZE = 100;
const REMOVALS_AT_ONCE = 10;

const ASSET_TYPES: Partial<Record<MediaType, Vrx8AssetType>> = {
  [MediaType.Series]: Vrx8AssetType.Series,
  [MediaType.Title]: Vrx8AssetType.Movie,
  [MediaType.Event]: Vrx8AssetType.EpgEvent,
  [MediaType.LiveEvent]: Vrx8AssetType.LiveEvent,
  [MediaType.Sport]: Vrx8AssetType.Sport,
};

export function getWatchlistMediaInfo(media: MediaObject): WatchListEntry {
  const { id, vendor } = media;
  if (isEvent(media) && isSeriesEpisode(media.title)) {
    return { mediaType: MediaType.Series, mediaId: media.title.episode.seriesId, vendor: '' };
  }
  const parentId = isTitle(media) && media.isTrailer ? media.parentId : undefined;
  const entry = { mediaType: media.getType(), mediaId: parentId || id, vendor };
  return isTitle(media) && isSeriesEpisode(media)
    ? { mediaType: MediaType.Series, mediaId: media.episode.seriesId, vendor }
    : entry;
}

export async function addMediaToWatchList(
  adapter: Vrx8CatalogAdapter,
  profile: ProfileData,
  media: MediaObject,
): Promise<void> {
  const { mediaType, mediaId } = adapter.getWatchlistMediaInfo(media);
  // A trailer's own kind is not that of its parent, which is what the list gets.
  const ownType = mediaType === MediaType.Title && mediaId === media.id ? media.customProperties.assetType : undefined;
  const assetType = ownType || ASSET_TYPES[mediaType];
  if (!assetType) {
    Log.error(TAG, 'Unsupported Media type', mediaType, '- error adding to watchlist');
    throw new MWError(MWErrorType.InvalidParameter);
  }
  await adapter.viewingWriter.send(Vrx8Api.addMediaToWatchList(profile.id, mediaId, assetType));
}

/** After a failure the others are removed all the same. */
export async function removeMediaFromWatchList(
  adapter: Vrx8CatalogAdapter,
  profile: ProfileData,
  media: readonly MediaObject[],
): Promise<void> {
  const ids = unique(media.map((item) => adapter.getWatchlistMediaInfo(item).mediaId));
  const remove = (id: string) => adapter.viewingWriter.send(Vrx8Api.removeMediaFromWatchList(profile.id, id));
  const failures: unknown[] = [];
  for (const group of inGroups(ids, REMOVALS_AT_ONCE)) {
    await Promise.all(group.map((id) => remove(id).catch((error: unknown) => failures.push(error))));
  }
  if (failures.length > 0) throw failures[0];
}

/** Rejects when any page fails: a part of the list must not pass for the whole. */
export async function getWatchList(
  adapter: Vrx8CatalogAdapter,
  profile: ProfileData,
  freshness?: Freshness,
): Promise<MediaObject[]> {
  const entries = await fetchWholeGeneratorContent(getWatchlistGenerator(adapter, profile, freshness));
  return readEach(entries, 'watchList', (entry) => supportedMediaFromJson(fieldsOf(entry).assetMetadata));
}

async function* getWatchlistGenerator(
  { vrx8Requester }: Vrx8CatalogAdapter,
  profile: ProfileData,
  freshness?: Freshness,
): Pages<unknown> {
  try {
    for (let page = 1; ; page++) {
      const request = Vrx8Api.getWatchList(profile.id, { page, size: PAGE_SIZE }, freshnessHeaders(freshness));
      const wire = readRecord(await vrx8Requester.sendRequest(request), 'watchList');
      const total = wire.optionalNumber('totalElements');
      // An empty list is left out. One that should have entries is missing.
      const isAtEnd = total === undefined || total <= (page - 1) * PAGE_SIZE;
      const entries = [...readList(wire.fields.content ?? (isAtEnd ? [] : undefined), 'watchList.content')];
      if (total === undefined ? entries.length < PAGE_SIZE : page * PAGE_SIZE >= total) return entries;
      yield entries;
    }
  } catch (error) {
    Log.error(TAG, 'Error fetching watchlist', error);
    throw error;
  }
}
