import { OwnedSource } from '../../backoffice/core/adapter/PurchaseOperations';
import { boProxy } from '../../backoffice/core/boProxy';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import type { Pages } from '../../core/pages';
import { createAsyncIteratorFromArray } from '../../core/pages';
import { ConsentSlug } from '../../model/account/customer';
import type { ContentFilter, ContentQueryOptions, SwimlaneLimits } from '../../model/catalog/ContentFilter';
import { generateFiltersKey, SpecialFilter } from '../../model/catalog/ContentFilter';
import { RecommendationsSource } from '../../model/catalog/search';
import { MediaObject } from '../../model/media/MediaObject';
import { hasRefused } from '../customer/consents';
import { loadRecommendations } from '../recommendations/loadRecommendations';

const TAG = 'ContentCache';

/** The pages from `pageNumber` on, from wherever the filters say. */
export function requestContent(filters: readonly ContentFilter[], options: ContentQueryOptions): Pages<MediaObject> {
  Log.debug(TAG, 'Requesting content for filters', generateFiltersKey(filters));
  const [first] = filters;
  if (filters.length !== 1 || !first?.isSpecial) return boProxy.bo.getContent(filters, options);
  return skipPages(requestContentFromSpecialFilter(first, options), options.pageNumber ?? 0);
}

/** These sources can only begin at their first page. */
function requestContentFromSpecialFilter({ value }: ContentFilter, options: ContentQueryOptions): Pages<MediaObject> {
  const { pageSize, swimlaneLimits } = options;
  const profile = mw.customer.currentProfile;
  switch (value) {
    case SpecialFilter.EPGRecommendations:
      return lastPage(() => getRecommendations(pageSize, RecommendationsSource.Epg));
    case SpecialFilter.VODRecommendations:
      return lastPage(() => getRecommendations(pageSize, RecommendationsSource.Vod));
    case SpecialFilter.RecommendationsForWatchedMovie:
      return lastPage(() => getRecommendations(pageSize, RecommendationsSource.WatchedMovies, swimlaneLimits));
    case SpecialFilter.RecommendationsForWatchedGenre:
      return lastPage(() => getRecommendations(pageSize, RecommendationsSource.WatchedGenre, swimlaneLimits));
    case SpecialFilter.WatchList:
      return getProfileList(pageSize, 'WatchList', profile?.watchList);
    case SpecialFilter.ContinueWatching:
      return getProfileList(pageSize, 'ContinueWatchingList', profile?.continueWatchingList);
    case SpecialFilter.RecentlyWatchedChannels:
      return getProfileList(pageSize, 'RecentlyWatchedChannels', profile?.recentlyWatchedChannels);
    case SpecialFilter.RecentlyRecorded:
      return getProfileList(pageSize, 'RecentlyRecorded', profile?.recentRecordings);
    case SpecialFilter.FavoriteChannels:
      return getProfileList(pageSize, 'FavoriteChannels', profile?.favoriteChannels);
    case SpecialFilter.RentedAssets:
      return getOwned(pageSize, OwnedSource.Rented);
    case SpecialFilter.BoughtAssets:
      return getOwned(pageSize, OwnedSource.Bought);
    case SpecialFilter.BoughtAndRentedAssets:
      return getOwned(pageSize, OwnedSource.All);
    case SpecialFilter.OsSdk:
      return lastPage(() => getOsSdkTitles(options));
    case SpecialFilter.OnNow:
      Log.debug(TAG, 'Getting on-now items');
      return boProxy.bo.getOnNow(pageSize);
    default:
      return lastPage(() => {
        throw new MWError(MWErrorType.NotSupported, `Special filter ${value} is not supported!`);
      });
  }
}

function getProfileList(pageSize: number, name: string, list: readonly MediaObject[] | undefined): Pages<MediaObject> {
  Log.debug(TAG, 'Getting', pageSize, 'items from', name);
  return createAsyncIteratorFromArray(list, pageSize);
}

function getOwned(pageSize: number, source: OwnedSource): Pages<MediaObject> {
  Log.debug(TAG, 'Getting', pageSize, 'owned items from', source, 'media');
  return boProxy.bo.getOwned({ pageSize, source });
}

async function getRecommendations(
  pageSize: number,
  source: RecommendationsSource,
  swimlaneLimits?: SwimlaneLimits,
): Promise<MediaObject[]> {
  if (await hasRefused(ConsentSlug.ConsentRecommendations)) {
    Log.debug(TAG, 'The viewer has not agreed to recommendations');
    return [];
  }
  Log.debug(TAG, 'Getting', pageSize, 'recommendations of type', source);
  const { fetchRecommendations } = await loadRecommendations();
  return fetchRecommendations({ offset: 0, pageSize, sources: [source], swimlaneLimits });
}

async function getOsSdkTitles({ osSdkParameters = {} }: ContentQueryOptions): Promise<MediaObject[]> {
  const titles = await mw.system.getOsSdkTitles(osSdkParameters);
  return titles.filter((title) => title instanceof MediaObject);
}

/** Nothing is asked, and nothing fails, before the page is read. */
async function* lastPage(fetchItems: () => Promise<MediaObject[]>): Pages<MediaObject> {
  return yield* createAsyncIteratorFromArray(await fetchItems());
}

async function* skipPages(pages: Pages<MediaObject>, count: number): Pages<MediaObject> {
  for (let skipped = 0; skipped < count; skipped++) if ((await pages.next()).done) return [];
  return yield* pages;
}
