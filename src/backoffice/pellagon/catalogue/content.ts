import type { Fields } from '../../../core/lenient';
import { fieldsOf, recordsOf } from '../../../core/lenient';
import { Log } from '../../../core/log';
import type { Pages } from '../../../core/pages';
import { createEmptyAsyncIterator } from '../../../core/pages';
import type { ContentFilter, ContentQueryOptions } from '../../../model/catalog/ContentFilter';
import type { Sorting, SortType } from '../../../model/catalog/sorting';
import { SortLiveEventsBy, SortVodBy } from '../../../model/catalog/sorting';
import type { MediaObject } from '../../../model/media/MediaObject';
import { readPages } from '../../core/readPages';
import { mediaFromJson } from '../mappers/titleMapper';
import type { PellagonAdapter } from '../PellagonAdapter';
import { command } from '../protocol/commands';

const SORT_FIELDS: Readonly<Partial<Record<SortType, string>>> = {
  [SortLiveEventsBy.StartTime]: 'title',
  [SortLiveEventsBy.Title]: 'title',
  [SortVodBy.Default]: 'releaseDate',
  [SortVodBy.Relevance]: 'releaseDate',
  [SortVodBy.ProductionYear]: 'releaseDate',
  [SortVodBy.Title]: 'title',
};

/** Of a vendor's folder. The vendors to which the viewer has no right have nothing to show. */
export function getContent(
  adapter: PellagonAdapter,
  filters: readonly ContentFilter[],
  { pageSize, pageNumber, sorting, swimlaneLimits }: ContentQueryOptions,
): Pages<MediaObject> {
  const { commands, entitlements, series, configuration } = adapter;
  const [filter] = filters;
  if (filters.length !== 1 || !filter?.folder || !filter.vendor) {
    Log.warn('PellagonAdapter', 'Unsupported filter:', filters);
    return createEmptyAsyncIterator();
  }
  const { folder, vendor } = filter;
  if (!entitlements.hasVendor(vendor)) return createEmptyAsyncIterator();
  const sort = sortParameterOf(sorting);
  return readPages({ pageSize, pageNumber, limit: swimlaneLimits?.mediaLimit }, async (part) => {
    const paging = { startIndex: part.offset, size: part.pageSize, sort };
    const answer = await commands.ask(command('vod_folder_media', folder, vendor, paging));
    series.note(answer);
    return { items: mediaFromJson(answer, configuration.ratingScale), count: countOf(answer, part.pageSize) };
  });
}

/** A full page may be the last one too, and then says so. */
function countOf({ vodMedia, resultsInfo }: Fields, pageSize: number): number {
  const count = recordsOf(vodMedia).length;
  return fieldsOf(resultsInfo).hasMore === false ? Math.min(count, pageSize - 1) : count;
}

function sortParameterOf(sorting: Sorting | undefined): string | undefined {
  const field = sorting && SORT_FIELDS[sorting.type];
  return field && `${field}+${sorting.ascending ? 'asc' : 'desc'}`;
}
