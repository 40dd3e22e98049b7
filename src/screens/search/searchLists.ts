import { unique } from '../../core/lists';
import { mw } from '../../core/mw';
import type { SearchList, SearchQuery } from '../../model/catalog/search';
import { SearchFilterKey, SearchSource } from '../../model/catalog/search';
import type { Sorting } from '../../model/catalog/sorting';
import { SortAllResultsBy } from '../../model/catalog/sorting';
import { isEvent } from '../../model/media/guards';
import type { MediaObject } from '../../model/media/MediaObject';
import {
  compareNames,
  getDefaultSearchSortings,
  sortEpgSearchResults,
  sortSearchResults,
} from '../../services/catalog/searchSorting';
import type { SearchState } from './Search';

/** What the operator's `searchTabs` may hold. */
export enum SearchTab {
  All = 'all',
  Channels = 'channels',
  Movies = 'movies',
  Tv = 'tv',
  Recordings = 'recordings',
  Reels = 'reels',
}

type TabWithSource = Exclude<SearchTab, SearchTab.All>;

const SOURCES: Readonly<Record<TabWithSource, SearchSource>> = {
  [SearchTab.Channels]: SearchSource.Channel,
  [SearchTab.Movies]: SearchSource.Vod,
  [SearchTab.Tv]: SearchSource.EpgSummary,
  [SearchTab.Recordings]: SearchSource.Pvr,
  [SearchTab.Reels]: SearchSource.Reel,
};

const LISTS: Readonly<Record<TabWithSource, readonly SearchList[]>> = {
  [SearchTab.Channels]: ['channel'],
  [SearchTab.Movies]: ['vod'],
  [SearchTab.Tv]: ['epgPast', 'epgNow', 'epgFuture', 'epgPvr'],
  [SearchTab.Recordings]: ['epgPvr'],
  [SearchTab.Reels]: ['reel'],
};

const LONG_LIST = 100;
/** For each of the lists of past, present and future. */
const GUIDE_LIST = 33;

/** Not every back office can. */
export function findsChannels(): boolean {
  return mw.configuration.searchTabs.includes(SearchTab.Channels);
}

const hasSource = (tab: string): tab is TabWithSource => tab in SOURCES;

interface Surroundings {
  readonly isReelsSupported: boolean;
  /** A tab of television alone is filtered by time, for which a summary has no lists. */
  readonly hasTimeFilter: boolean;
}

/** What the screen's own search asks for. */
export function findSearchSources(tabs: readonly string[], surroundings: Surroundings): SearchSource[] {
  const { Channel, Epg, EpgSummary, Pvr, Reel, Vod } = SearchSource;
  const mayAsk = (source: SearchSource) => source !== Reel || surroundings.isReelsSupported;
  if (tabs.includes(SearchTab.All)) return [EpgSummary, Pvr, Vod, Channel, Reel].filter(mayAsk);
  if (tabs.length === 1 && tabs[0] === SearchTab.Tv && surroundings.hasTimeFilter) return [Epg];
  return tabs
    .filter(hasSource)
    .map((tab) => SOURCES[tab])
    .filter(mayAsk);
}

export function findSearchFields(filter: SearchFilterKey | undefined): SearchQuery['fields'] {
  return filter && filter !== SearchFilterKey.All ? [filter] : undefined;
}

/** The whole list of a source, where the screen's own search had the first few. */
export function askForAll(source: SearchSource): Pick<SearchQuery, 'sources' | 'limit'> {
  const { Epg, EpgSummary, Reel, Vod } = SearchSource;
  if (source === Epg || source === EpgSummary) return { sources: [Epg], limit: GUIDE_LIST };
  return { sources: [source], ...((source === Vod || source === Reel) && { limit: LONG_LIST }) };
}

/** What is missing for a tab that is opened. Nothing, if it was asked for already and has not failed. */
export function findTabSearch(
  tab: string,
  { lists, pending, failed }: Pick<SearchState, 'lists' | 'pending' | 'failed'>,
): Pick<SearchQuery, 'sources' | 'limit'> | undefined {
  if (!hasSource(tab)) return undefined;
  const own = LISTS[tab];
  // Recordings may come with the programmes, but never bring those along.
  const isKnown = own.some(
    (list) => (tab !== SearchTab.Tv || list !== 'epgPvr') && (lists?.has(list) || pending.has(list)),
  );
  if (isKnown && !own.some((list) => failed.has(list))) return undefined;
  const query = askForAll(SOURCES[tab]);
  return tab === SearchTab.Recordings ? { ...query, limit: GUIDE_LIST } : query;
}

/** Others may still be on their way, or have failed. */
export function narrowToList({ pending, failed, ...state }: SearchState, name: SearchList): SearchState {
  const only = (names: ReadonlySet<SearchList>) => new Set(names.has(name) ? [name] : []);
  return { ...state, pending: only(pending), failed: only(failed) };
}

/** For where the viewer can't choose an order. */
export function sortList(name: SearchList, items: readonly MediaObject[]): readonly MediaObject[] {
  const { epg, ...others } = getDefaultSearchSortings();
  if (name === 'channel' || name === 'vod' || name === 'reel') return sortSearchResults(items, others[name]);
  return sortEpgSearchResults(items, epg);
}

/** The lists one after the other, in the order in which they came, and each item once. */
export function combineLists(
  lists: SearchState['lists'],
  { type, ascending = true }: Partial<Sorting<SortAllResultsBy>>,
  showsRecordingsInTV: boolean,
): readonly MediaObject[] {
  const nameOf = (media: MediaObject) => (isEvent(media) ? media.title : media);
  const inOrder = (items: readonly MediaObject[]) =>
    type === SortAllResultsBy.Relevance
      ? items
      : [...items].sort((one, other) => compareNames(ascending, nameOf(one), nameOf(other)));
  // Recordings are among the programmes then.
  const shown = [...(lists ?? [])].filter(([name]) => !(showsRecordingsInTV && name === 'epgPvr'));
  return unique(
    shown.flatMap(([, items]) => inOrder(items)),
    'id',
  );
}
