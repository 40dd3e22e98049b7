import type { Pages } from '../../../core/pages';
import { fetchWholeGeneratorContent } from '../../../core/pages';
import type { ContentFilter, ContentQueryOptions } from '../../../model/catalog/ContentFilter';
import type { Sorting } from '../../../model/catalog/sorting';
import { SortVodBy } from '../../../model/catalog/sorting';
import type { MediaObject } from '../../../model/media/MediaObject';
import { compareByTitleAscending } from '../../../model/media/mediaLists';
import { compareByProductionYearAscending } from '../../../model/media/metadataFacts';
import { readPages } from '../../core/readPages';
import type { QuorinAdapter } from '../QuorinAdapter';
import { getContent, rangeOf } from './content';

const LARGE_PAGE = 100;

/** The back office can sort titles, but not together with the series and all else that stands in a category. */
export async function* getSortedContent(
  adapter: QuorinAdapter,
  filters: readonly ContentFilter[],
  options: ContentQueryOptions,
  { type, ascending }: Sorting,
): Pages<MediaObject> {
  const whole = getContent(adapter, filters, { filter: options.filter, pageSize: LARGE_PAGE });
  const compare = type === SortVodBy.ProductionYear ? compareByProductionYearAscending : compareByTitleAscending;
  const sorted = (await fetchWholeGeneratorContent(whole)).sort((a, b) => (ascending ? compare(a, b) : compare(b, a)));
  return yield* readPages(rangeOf(options), async ({ offset, pageSize }) => {
    const items = sorted.slice(offset, offset + pageSize);
    return { items, count: items.length };
  });
}
