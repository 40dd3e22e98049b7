import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { mw } from '../../../core/mw';
import type { Pages } from '../../../core/pages';
import { readEach, readList, readRecord } from '../../../core/wire';
import type { ContentFilter, ContentQueryOptions } from '../../../model/catalog/ContentFilter';
import type { MediaObject } from '../../../model/media/MediaObject';
import { Vrx8Api } from '../../core/Vrx8Api';
import type { Vrx8Requester } from '../../core/Vrx8Requester';
import { mediaFromJson } from '../mappers/ContentMapper';
import { getAdultHeaders, getCatalogueSearchFieldsParam, sortQueryParams } from './query';

export async function* getContent(
  requester: Vrx8Requester,
  filters: readonly ContentFilter[],
  options: ContentQueryOptions,
): Pages<MediaObject> {
  const { pageSize, pageNumber = 0 } = options;
  if (!(pageSize >= 1)) throw new MWError(MWErrorType.InvalidParameter, `${pageSize} is no page size`);
  const filterIds = filters.map(({ value }) => value.slice(value.lastIndexOf('/') + 1));
  const limit = options.swimlaneLimits?.mediaLimit || Infinity;

  for (let index = Math.max(pageNumber, 0); index * pageSize < limit; index++) {
    const wanted = limit - index * pageSize;
    const query = {
      language: mw.language.uiLanguage,
      fields: getCatalogueSearchFieldsParam(options.contentQueryFlags),
      page: index + 1,
      // The size also decides where a page starts, so only the first one can be asked for in a smaller size.
      size: Math.min(pageSize, limit),
      ...sortQueryParams(options.sorting),
      ...options.filterParameters,
    };
    const json = await requester.sendRequest(Vrx8Api.getContent(filterIds, query, getAdultHeaders()));
    const assets = readList(readRecord(json, 'page').fields.content ?? [], 'page.content');
    const media = readEach(assets.slice(0, wanted), 'page.content', mediaFromJson);
    if (assets.length < pageSize || wanted <= pageSize) return media;
    yield media;
  }
  return [];
}
