import type { MediaObject } from '../media/MediaObject';
import type { SwimlaneLimits } from './ContentFilter';
import type { SortEpgBy, Sorting, SortReelBy, SortVodBy } from './sorting';

export enum SearchSource {
  Vod = 'vod',
  Channel = 'channel',
  Epg = 'epg',
  /**
   * The first few of what is on, has been and will be. With `showRecordingsInTV` recordings are among them: a screen may
   * have no other place for those.
   */
  EpgSummary = 'epgSummary',
  Pvr = 'pvr',
  Reel = 'reel',
}

/** The field in which a search looks. */
export enum SearchFilterKey {
  All = 'all',
  Title = 'title',
  CastAndCrew = 'castAndCrew',
  Description = 'description',
}

export enum AvailabilityInTime {
  Past = 'Past',
  Current = 'Current',
  Future = 'Future',
  All = 'All',
}

export interface SearchEpgFilter {
  readonly availabilityInTime: AvailabilityInTime;
}

export interface SearchQuery {
  readonly phrase: string;
  readonly sources: readonly SearchSource[];
  /** Recordings are searched along with the guide. */
  readonly showRecordingsInTV?: boolean;
  /** For each list. */
  readonly limit?: number;
  /** Without them it looks in all. */
  readonly fields?: readonly SearchFilterKey[];
  readonly epgSorting?: Sorting<SortEpgBy>;
  readonly vodSorting?: Sorting<SortVodBy>;
  readonly reelSorting?: Sorting<SortReelBy>;
}

export type SearchList = 'channel' | 'epgPast' | 'epgNow' | 'epgFuture' | 'epgSummary' | 'epgPvr' | 'vod' | 'reel';

/** What is found where. */
export const SEARCH_LISTS: Readonly<Record<SearchSource, readonly SearchList[]>> = {
  [SearchSource.Channel]: ['channel'],
  [SearchSource.Epg]: ['epgPast', 'epgNow', 'epgFuture'],
  [SearchSource.EpgSummary]: ['epgSummary'],
  [SearchSource.Vod]: ['vod'],
  [SearchSource.Reel]: ['reel'],
  [SearchSource.Pvr]: ['epgPvr'],
};

/** Each list arrives, or fails, by itself. One that was not searched is absent. */
export type SearchResult = { readonly [List in SearchList]?: Promise<MediaObject[]> };

export enum RecommendationsSource {
  Vod = 'vod',
  Epg = 'epg',
  WatchedMovies = 'watchedMovies',
  WatchedGenre = 'watchedGenre',
}

export interface RecommendationsQuery {
  readonly sources: readonly RecommendationsSource[];
  /** What to recommend more of; absent for a row of a page. */
  readonly media?: MediaObject;
  readonly offset: number;
  readonly pageSize: number;
  readonly swimlaneLimits?: SwimlaneLimits;
}
