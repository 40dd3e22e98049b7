import type { Fields } from '../../../core/lenient';
import { fieldsOf } from '../../../core/lenient';
import { compactMap } from '../../../core/lists';
import type { Pages } from '../../../core/pages';
import type { ContentFilter, ContentQueryOptions } from '../../../model/catalog/ContentFilter';
import type { MediaObject } from '../../../model/media/MediaObject';
import { readPages } from '../../core/readPages';
import { mediaFromTitleJson } from '../mappers/airedTitleMapper';
import { findChannelInJson } from '../mappers/channelMapper';
import { eventFromJson } from '../mappers/eventMapper';
import { itemsOf } from '../mappers/itemsOf';
import { recordingFromJson } from '../mappers/recordingMapper';
import { seriesFromJson } from '../mappers/seriesMapper';
import type { QuorinAdapter } from '../QuorinAdapter';
import { getCategoryContent, getTitlesOfCategories } from '../queries/categories';
import { createPagingParameter } from '../transport/documents';

/** Of one category all that stands in it, in its order there. What has to be put together are titles alone. */
export function getContent(
  { requester }: QuorinAdapter,
  filters: readonly ContentFilter[],
  options: ContentQueryOptions,
): Pages<MediaObject> {
  const [category, ...others] = filters;
  return readPages<MediaObject>(rangeOf(options), async (part) => {
    const paging = createPagingParameter(part);
    if (category && others.length === 0) {
      const results = itemsOf(await requester.ask(getCategoryContent(category, paging, options)), 'Results', 'Result');
      return { items: compactMap(results, findMediaInJson), count: results.length };
    }
    const titles = itemsOf(await requester.ask(getTitlesOfCategories(filters, paging, options)), 'Titles', 'Title');
    return { items: titles.map((title) => mediaFromTitleJson(title)), count: titles.length };
  });
}

export function rangeOf({ pageSize, pageNumber, swimlaneLimits }: ContentQueryOptions) {
  return { pageSize, pageNumber, limit: swimlaneLimits?.mediaLimit };
}

/** Of what stands under the name of its type. */
export function findMediaInJson({ Title, Series, Event, Channel, Recording }: Fields): MediaObject | undefined {
  if (Title) return mediaFromTitleJson(fieldsOf(Title));
  if (Series) return seriesFromJson(fieldsOf(Series));
  if (Event) return eventFromJson(fieldsOf(Event));
  if (Recording) return recordingFromJson(fieldsOf(Recording));
  return Channel ? findChannelInJson(fieldsOf(Channel)) : undefined;
}
