/*
 * Streams a filtered catalogue list as pages of media through an async generator. Each round asks
 * for one page, cuts it to the limit set for a swimlane, adds live flags to the live events in it
 * and maps the assets. Full pages are yielded, and the last one is the generator's return value,
 * so a reader must use the value that comes with done as well. A failed page request rejects,
 * while failed live statuses only leave the flags unset.
 */
import { idOf, recordsOf } from '../../../core/lenient';
import { Log } from '../../../core/log';
import type { Pages } from '../../../core/pages';
import { readEach, readRecord } from '../../../core/wire';
import type { ContentFilter, ContentQueryOptions } from '../../../model/catalog/ContentFilter';
import type { LiveEventsStatuses } from '../../../model/media/LiveEventObject';
import type { MediaObject } from '../../../model/media/MediaObject';
import { adapterContext } from '../../core/AdapterContext';
import { supportedMediaFromJson } from '../mappers/ContentMapper';
import { Vrx8AssetType } from '../protocol/vocabulary';
import { Vrx8Api } from '../requests/Vrx8Api';
import type { Vrx8CatalogAdapter } from '../Vrx8CatalogAdapter';
import { assetsOfPage } from './assetsOfPage';
import { checkPageSize, getAdultHeaders, getCatalogueSearchFieldsParam, sortQueryParams } from './query';

const TAG = 'Vrx8CatalogAdapter';

/** A page that can't be had rejects, so that no cache keeps it as the end of the list. */
export async function* getContent(
  adapter: Vrx8CatalogAdapter,
  filters: readonly ContentFilter[],
  options: ContentQueryOptions,
): Pages<MediaObject> {
  const { pageSize, pageNumber = 0 } = options;
  checkPageSize(pageSize);
  // Keeps what follows the last slash, so "a/b/c" gives "c". Without a slash lastIndexOf gives -1,
  // and the slice from 0 keeps the whole value.
  const filterIds = filters.map(({ value }) => value.slice(value.lastIndexOf('/') + 1));
  const quotedIds = `"${filterIds.join(',')}"`;
  // A limit of 0 counts as no limit, just as a missing one does.
  const limit = options.swimlaneLimits?.mediaLimit || Infinity;
  // The size also decides where a page starts, so only a first page that is the last can be asked for in a smaller one.
  const size = Math.min(pageSize, limit);
  // A list that may not be cached at all goes stale by the clock.
  const isKept = filters.every(({ cacheTimeInMinutes }) => cacheTimeInMinutes > 0);

  // With a pageSize of 20 and a limit of 50, indexes 0 to 2 are read. A start at pageNumber 3 is
  // already past the limit (60), so nothing is requested and the list ends empty.
  for (let index = Math.max(pageNumber, 0); index * pageSize < limit; index++) {
    const page = index + 1;
    Log.info(TAG, 'Fetching page', page, 'of size', size, 'for filter', quotedIds);
    // The later spreads win, so a filter parameter replaces a key of the same name set above it.
    const query = {
      language: adapterContext.language,
      fields: getCatalogueSearchFieldsParam(options.contentQueryFlags),
      page,
      size,
      ...sortQueryParams(options.sorting),
      ...options.filterParameters,
    };
    const request = Vrx8Api.getContent(filterIds, query, getAdultHeaders());
    // One filter without a positive cache time is enough to clear keptAs for the whole request, as
    // the filters share one answer.
    const assets = assetsOfPage(
      await adapter.vrx8Requester.sendRequest(isKept ? request : { ...request, keptAs: undefined }),
    );
    // What the limit still allows from this page on: with a pageSize of 20 and a limit of 50 it is
    // 50, 30 and then 10, so the third page is cut to 10 items.
    const wanted = limit - index * pageSize;
    const media = await mediaOf(adapter, assets.slice(0, wanted));
    Log.info(TAG, 'Downloaded', media.length, 'results for filter', quotedIds);
    // The raw assets are counted, not the mapped media, so an item left out in mapping does not
    // end the list early.
    if (assets.length < pageSize || wanted <= pageSize) return media;
    yield media;
  }
  return [];
}

/**
 * The statuses are awaited before the mapping, which then looks each one up by id. An asset
 * without a status gets undefined for its flag, not false.
 */
async function mediaOf(adapter: Vrx8CatalogAdapter, assets: readonly unknown[]): Promise<MediaObject[]> {
  const statuses = await findLiveStatuses(adapter, assets);
  return readEach(assets, 'page.content', (asset) => {
    const { uid } = readRecord(asset, 'asset').fields;
    return supportedMediaFromJson(asset, statuses?.events.get(idOf(uid))?.isLive);
  });
}

/**
 * Asks once for all live events of the page, and not at all if there are none. A failure is logged
 * and gives undefined, so the page still appears.
 */
async function findLiveStatuses(
  adapter: Vrx8CatalogAdapter,
  assets: readonly unknown[],
): Promise<LiveEventsStatuses | undefined> {
  if (!adapterContext.settings.liveEventLiveTimeWindowPollingEnabled) return undefined;
  const liveEvents = recordsOf(assets).filter(({ assetType }) => assetType === Vrx8AssetType.LiveEvent);
  if (liveEvents.length === 0) return undefined;
  try {
    return await adapter.getLiveEventsStatuses(liveEvents.map(({ uid }) => idOf(uid)));
  } catch (error) {
    Log.warn(TAG, 'Failed to get live events statuses - got error', error);
    return undefined;
  }
}
