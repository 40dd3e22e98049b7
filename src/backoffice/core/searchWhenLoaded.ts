import { unique } from '../../core/lists';
import type { SearchQuery, SearchResult } from '../../model/catalog/search';
import { SearchSource } from '../../model/catalog/search';

const LISTS: Readonly<Record<SearchSource, readonly (keyof SearchResult)[]>> = {
  [SearchSource.Channel]: ['channel'],
  [SearchSource.Epg]: ['epgPast', 'epgNow', 'epgFuture'],
  [SearchSource.EpgSummary]: ['epgSummary'],
  [SearchSource.Vod]: ['vod'],
  [SearchSource.Reel]: ['reel'],
  [SearchSource.Pvr]: ['epgPvr'],
};

interface SearchEngine {
  search(query: SearchQuery): SearchResult;
}

/** Answers the lists at once, though the engine's code may still be on its way. */
export function searchWhenLoaded(engine: Promise<SearchEngine>, query: SearchQuery): SearchResult {
  const withRecordings = query.showRecordingsInTV && query.sources.includes(SearchSource.Epg);
  const sources = withRecordings ? unique([...query.sources, SearchSource.Pvr]) : query.sources;
  const result = engine.then((loaded) => loaded.search({ ...query, sources }));
  const lists = sources.flatMap((source) => LISTS[source]);
  return Object.fromEntries(lists.map((list) => [list, result.then((started) => started[list] ?? [])]));
}
