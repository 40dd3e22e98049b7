import type { QueryParams } from '../../core/url';
import type { Sorting } from './sorting';

/** Names the content of a row or a grid. Of a list of filters, the first decides on caching and on the source. */
export interface ContentFilter {
  /** A filter expression, a node id, or a `SpecialFilter`. */
  readonly value: string;
  readonly isSpecial: boolean;
  /** The content depends on the profile. */
  readonly isPersonal: boolean;
  /** 0 or less: not cached. */
  readonly cacheTimeInMinutes: number;
  readonly aliasType?: string;
  readonly folder?: string;
  readonly vendor?: string;
  readonly index?: number;
  readonly requestedSwimlaneLimit?: number;
}

/** Content that has a source of its own. */
export enum SpecialFilter {
  BoughtAndRentedAssets = 'BoughtAndRentedAssets',
  BoughtAssets = 'BoughtAssets',
  ContinueWatching = 'ContinueWatching',
  EPGRecommendations = 'EPGRecommendations',
  FavoriteChannels = 'FavoriteChannels',
  OnNow = 'OnNow',
  OsSdk = 'OsSdk',
  RecentlyWatchedChannels = 'RecentlyWatchedChannels',
  RecentlyRecorded = 'RecentlyRecorded',
  RecommendationsForWatchedGenre = 'RecommendationsForWatchedGenre',
  RecommendationsForWatchedMovie = 'RecommendationsForWatchedMovie',
  RentedAssets = 'RentedAssets',
  VODRecommendations = 'VODRecommendations',
  WatchList = 'Watchlist',
}

export function generateFiltersKey(filters: readonly ContentFilter[]): string {
  return filters.map((filter) => filter.value).join('|');
}

/** Bits that ask for more fields than a tile needs. */
export enum ContentQueryFlags {
  None = 0,
  ShortSynopsis = 1,
  IsRadio = 2,
}

export enum VodFilter {
  Seen = 'Seen',
  NotSeen = 'NotSeen',
  All = 'All',
}

export interface SwimlaneLimits {
  /** 0 is no limit. */
  readonly mediaLimit?: number;
  /** How many recommendation rows of this kind the page has. */
  readonly requestedSwimlaneLimit?: number;
  readonly index?: number;
}

export interface ContentQueryOptions {
  /** At least 1. */
  readonly pageSize: number;
  /** The first page to deliver, counted from 0. */
  readonly pageNumber?: number;
  readonly contentQueryFlags?: ContentQueryFlags;
  readonly sorting?: Sorting;
  readonly filter?: VodFilter;
  /** Further query parameters, their names not encoded. */
  readonly filterParameters?: QueryParams;
  readonly swimlaneLimits?: SwimlaneLimits;
  /** What to ask of the device's own content service. */
  readonly osSdkParameters?: Readonly<Record<string, unknown>>;
}
