import { unique } from '../../core/lists';
import type { SearchQuery, SearchResult } from '../../model/catalog/search';
import { SEARCH_LISTS, SearchSource } from '../../model/catalog/search';
import { adapterContext } from './AdapterContext';

export interface LimitedQuery extends SearchQuery {
  readonly limit: number;
}

interface SearchEngine {
  search(query: LimitedQuery): SearchResult;
}

/** Answers the lists at once, though the engine's code may still be on its way. */
export function searchWhenLoaded(engine: Promise<SearchEngine>, query: SearchQuery): SearchResult {
  const withRecordings = query.showRecordingsInTV && query.sources.includes(SearchSource.Epg);
  const sources = withRecordings ? unique([...query.sources, SearchSource.Pvr]) : query.sources;
  const result = engine.then((loaded) => {
    const limit = query.limit || adapterContext.settings.searchAsYouTypeResultsLimit;
    return loaded.search({ ...query, sources, limit });
  });
  const lists = sources.flatMap((source) => SEARCH_LISTS[source]);
  return Object.fromEntries(lists.map((list) => [list, result.then((started) => started[list] ?? [])]));
}
