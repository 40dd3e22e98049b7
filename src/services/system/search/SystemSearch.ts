/*
 * Takes a search request of the device, runs the catalog search and sends the sorted lists back
 * under the request's id. search picks and sorts the lists by the configured tabs, and
 * toSystemSearchResult gives them the form the device is sent.
 */
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { SearchSource } from '../../../model/catalog/search';
import { NativeSystemModule } from '../../../platform/NativeSystemModule';
import type { SystemSearchRequest, SystemSearchResult } from '../../../platform/nativeSystem';
import { getDefaultSearchSortings, sortEpgSearchResults, sortSearchResults } from '../../catalog/searchSorting';
import type { SearchGroups } from './toSystemSearchResult';
import { toSystemSearchResult } from './toSystemSearchResult';

const TAG = 'SystemSearch';

/** Answers the search of Android TV exactly once: with what the search screen would show, or with nothing. */
export async function SystemSearch({ id, searchTerm }: SystemSearchRequest): Promise<void> {
  // Stays undefined before the middleware is initialized or when the search throws; the sending
  // below runs in either case.
  let result: SystemSearchResult | undefined;
  try {
    if (mw.isInitialized) result = toSystemSearchResult(await search(searchTerm));
  } catch (error) {
    Log.error(TAG, 'Error onSearch', error);
  }
  await NativeSystemModule.sendSearchResult(result, id).catch((error) => {
    Log.error(TAG, 'The answer was not delivered', error);
  });
}

async function search(phrase: string): Promise<SearchGroups> {
  const lists = mw.catalog.search({
    phrase,
    showRecordingsInTV: mw.configuration.searchShowRecordingsInTV,
    sources: [SearchSource.Channel, SearchSource.EpgSummary, SearchSource.Vod],
  });
  // Each list catches its own failure, so one that fails, or was not returned at all, counts as
  // empty below while the others still arrive.
  const [channels, titles, programmes, recordings] = await Promise.all(
    ([lists.channel, lists.vod, lists.epgSummary, lists.epgPvr] as const).map((list) =>
      list?.catch((error) => Log.warn(TAG, 'A list is missing', error)),
    ),
  );

  const sortings = getDefaultSearchSortings();
  const groups: SearchGroups = {};
  for (const tab of mw.configuration.searchTabs) {
    if (tab === 'channels') {
      groups.channel = sortSearchResults(channels ?? [], sortings.channel);
    } else if (tab === 'movies') {
      groups.vod = sortSearchResults(titles ?? [], sortings.vod);
    } else if (tab === 'tv' || tab === 'recordings') {
      if (tab === 'tv') groups.epgNow = sortEpgSearchResults(programmes ?? [], sortings.epg);
      // Both tabs bring the recordings, so with 'tv' and 'recordings' configured they are sorted
      // only once.
      groups.epgPvr ??= sortEpgSearchResults(recordings ?? [], sortings.epg);
    } else {
      // An unknown tab is logged and passed over; the tabs after it still count.
      Log.error(TAG, `SearchTab of type ${tab} does not exist`);
    }
  }
  return groups;
}
