import { mw } from '../../core/mw';
import type { Sorting } from '../../model/catalog/sorting';
import { SortAllResultsBy, SortChannelBy, SortEpgBy, SortReelBy, SortVodBy } from '../../model/catalog/sorting';
import { isEvent, isSeries } from '../../model/media/guards';
import type { MediaObject } from '../../model/media/MediaObject';
import { compareByTitleAscending } from '../../model/media/mediaLists';
import { compareByProductionYearAscending } from '../../model/media/metadataFacts';
import { isBigScreen } from '../../platform/flags';

export interface SearchSortings {
  readonly allResults: Sorting<SortAllResultsBy>;
  readonly channel: Sorting<SortChannelBy>;
  readonly vod: Sorting<SortVodBy>;
  readonly epg: Sorting<SortEpgBy>;
  readonly reel: Sorting<SortReelBy>;
}

export function getDefaultSearchSortings(): SearchSortings {
  const byRelevance = mw.configuration.enabledRelevanceSorting;
  return {
    allResults: { type: byRelevance ? SortAllResultsBy.Relevance : SortAllResultsBy.Name, ascending: true },
    channel: { type: SortChannelBy.Name, ascending: true },
    vod: { type: byRelevance ? SortVodBy.Relevance : SortVodBy.Title, ascending: true },
    epg: { type: byRelevance || isBigScreen ? SortEpgBy.Relevance : SortEpgBy.AiringTime, ascending: true },
    reel: { type: SortReelBy.Title, ascending: true },
  };
}

export function compareNames(ascending: boolean, a: MediaObject, b: MediaObject): number {
  return ascending ? compareByTitleAscending(a, b) : compareByTitleAscending(b, a);
}

function compareProductionYear(ascending: boolean, a: MediaObject, b: MediaObject): number {
  return ascending ? compareByProductionYearAscending(a, b) : compareByProductionYearAscending(b, a);
}

function compareAirings(ascending: boolean, a: MediaObject, b: MediaObject): number {
  if (isSeries(a) !== isSeries(b)) return isSeries(a) ? -1 : 1;
  if (!isEvent(a) || !isEvent(b)) return compareNames(ascending, a, b);
  const differenceMs = a.start.getTime() - b.start.getTime();
  if (differenceMs !== 0) return ascending ? differenceMs : -differenceMs;
  const channelOfA = mw.catalog.getChannelById(a.channelId);
  const channelOfB = mw.catalog.getChannelById(b.channelId);
  return channelOfA && channelOfB ? compareNames(ascending, channelOfA, channelOfB) : 0;
}

/** For channels, titles and reels. Relevance is the back office's order; an incomplete sorting gives no items. */
export function sortSearchResults<Item extends MediaObject>(
  items: readonly Item[],
  { type, ascending }: Partial<Sorting<SortChannelBy | SortVodBy | SortReelBy>>,
): readonly Item[] {
  if (type === SortVodBy.Relevance) return items;
  if (!type || ascending === undefined) return [];
  const isByName = type === SortChannelBy.Name || type === SortVodBy.Title || type === SortReelBy.Title;
  const compare = isByName ? compareNames : compareProductionYear;
  return [...items].sort((a, b) => compare(ascending, a, b));
}

/** As `sortSearchResults`, for programmes and recordings. Series come first in both directions. */
export function sortEpgSearchResults<Item extends MediaObject>(
  items: readonly Item[],
  { type, ascending }: Partial<Sorting<SortEpgBy>>,
): readonly Item[] {
  if (type === SortEpgBy.Relevance) return items;
  if (!type || ascending === undefined) return [];
  return [...items].sort((a, b) => compareAirings(ascending, a, b));
}
