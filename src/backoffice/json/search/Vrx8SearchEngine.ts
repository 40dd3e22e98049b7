/*
 * Turns one search request into an object of promises, one for each list that was asked for. The
 * phrase is cleaned once at the entrance; then each list adds its own parameters and takes the
 * same path: send the query, map the JSON and, where the mapper has set series aside, fetch those
 * in a second request. The summary takes that path three times and joins what comes back. Nothing
 * is kept between searches, so they can overlap freely.
 */
import { Log } from '../../../core/log';
import type { QueryParams } from '../../../core/url';
import type { SearchEpgFilter, SearchResult } from '../../../model/catalog/search';
import { AvailabilityInTime, SearchSource } from '../../../model/catalog/search';
import type { Sorting } from '../../../model/catalog/sorting';
import { SortEpgBy } from '../../../model/catalog/sorting';
import type { MediaObject } from '../../../model/media/MediaObject';
import { isReelsSupported } from '../../../platform/capabilities';
import type { LimitedQuery } from '../../core/searchWhenLoaded';
import { sortQueryParams } from '../catalogue/query';
import { SearchGlobalFilter } from '../protocol/vocabulary';
import type { Vrx8CatalogAdapter } from '../Vrx8CatalogAdapter';
import { searchResultsFromJson } from './SearchMapper';
import { getEpgGlobalFilterParams, preparePhrase, searchProfileQueryParams } from './searchParams';

const TAG = 'Vrx8SearchEngine';

const PAST: SearchEpgFilter = { availabilityInTime: AvailabilityInTime.Past };
const NOW: SearchEpgFilter = { availabilityInTime: AvailabilityInTime.Current };
const FUTURE: SearchEpgFilter = { availabilityInTime: AvailabilityInTime.Future };

const BY_AIRING_TIME: Sorting<SortEpgBy> = { type: SortEpgBy.AiringTime, ascending: true };

/** Asks for all lists of a search side by side. One that fails leaves the others alone. */
export class Vrx8SearchEngine {
  constructor(private readonly boAdapter: Pick<Vrx8CatalogAdapter, 'sendSearchQuery' | 'getMediaByIds'>) {}

  /**
   * Returns at once, before any list has arrived. A source that wasn't asked for leaves no key at
   * all, because spreading false adds nothing. Only this method cleans the phrase, so whoever
   * calls the other public ones must pass a prepared one.
   */
  search({ phrase, ...options }: LimitedQuery): SearchResult {
    const query = { ...options, phrase: preparePhrase(phrase) };
    // The default order is for the three guide lists alone. The summary gets the plain query and
    // so sends no order unless the caller names one.
    const guideQuery = { ...query, epgSorting: query.epgSorting ?? BY_AIRING_TIME };
    const asks = (source: SearchSource) => query.sources.includes(source);
    return {
      ...(asks(SearchSource.Channel) && { channel: this.searchChannel(query) }),
      ...(asks(SearchSource.Epg) && {
        epgPast: this.searchEpg(guideQuery, PAST, true),
        epgNow: this.searchEpg(guideQuery, NOW, true),
        epgFuture: this.searchEpg(guideQuery, FUTURE, true),
      }),
      ...(asks(SearchSource.EpgSummary) && { epgSummary: this.searchEpgSummary(query) }),
      ...(asks(SearchSource.Vod) && { vod: this.searchVod(query) }),
      ...(asks(SearchSource.Reel) && isReelsSupported && { reel: this.searchReels(query) }),
    };
  }

  searchChannel({ phrase }: LimitedQuery): Promise<MediaObject[]> {
    return this.searchSource(SearchSource.Channel, phrase, {});
  }

  searchEpg(query: LimitedQuery, filter: SearchEpgFilter, groupSeries = false): Promise<MediaObject[]> {
    const params = { ...listParams(query, query.epgSorting), ...getEpgGlobalFilterParams(filter) };
    return this.searchSource(SearchSource.Epg, query.phrase, params, groupSeries);
  }

  searchVod(query: LimitedQuery): Promise<MediaObject[]> {
    const params = { ...listParams(query, query.vodSorting), globalFilter: SearchGlobalFilter.VodOnly };
    return this.searchSource(SearchSource.Vod, query.phrase, params);
  }

  searchReels(query: LimitedQuery): Promise<MediaObject[]> {
    return this.searchSource(SearchSource.Reel, query.phrase, listParams(query, query.reelSorting));
  }

  private async searchEpgSummary(query: LimitedQuery): Promise<MediaObject[]> {
    const { limit } = query;
    // Two full parts are enough to reach the limit: with 5, each part asks for 3, and the 6 that
    // may come are cut to 5 below. Rounding up keeps a limit of 1 from asking for 0.
    const half = { ...query, limit: Math.ceil(limit / 2) };
    const lists = await Promise.allSettled([
      this.searchEpg(half, NOW),
      this.searchEpg(half, PAST),
      this.searchEpg(half, FUTURE, true),
    ]);
    const arrived = lists.filter((list) => list.status === 'fulfilled');
    // With no part arrived the first has surely failed too; checking its status only lets the
    // compiler see the reason.
    const [first] = lists;
    if (arrived.length === 0 && first.status === 'rejected') throw first.reason;
    // What airs now comes first, then the past, then the future, so the future fills only the
    // places that the others leave.
    return arrived.flatMap(({ value }) => value).slice(0, limit);
  }

  private async searchSource(
    source: SearchSource,
    phrase: string,
    params: QueryParams,
    groupSeries = false,
  ): Promise<MediaObject[]> {
    // The phrase is a segment of the path, and without it the request would go to another one.
    if (!phrase) return [];
    const json = await this.boAdapter.sendSearchQuery(source, phrase, params);
    const { results, seriesSet } = searchResultsFromJson(json, groupSeries);
    // The series come after the airings, whatever order was asked for. The check saves a request
    // without ids.
    if (seriesSet.size > 0) results.push(...(await this.fetchSeries([...seriesSet])));
    Log.debug(TAG, 'The search in', source, 'returned', results.length, 'results.');
    return results;
  }

  private async fetchSeries(ids: readonly string[]): Promise<readonly MediaObject[]> {
    try {
      // The await must stay: without it a rejection would slip past this catch and lose the
      // airings too.
      return await this.boAdapter.getMediaByIds(ids);
    } catch (error) {
      Log.warn(TAG, 'The series that were found are left out', ids, error);
      return [];
    }
  }
}

function listParams(query: LimitedQuery, sorting: Sorting | undefined): QueryParams {
  return { size: query.limit, ...sortQueryParams(sorting), ...searchProfileQueryParams(query.fields) };
}
