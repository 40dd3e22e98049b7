/*
 * Fetches recommendations in two ways: items similar to a given one, and titles that match a free
 * query. Both send the adult content headers and map the answer item by item, the first to any
 * supported kind of media and the second to titles only. A failed request rejects in both.
 */
import { fieldsOf } from '../../../core/lenient';
import { Log } from '../../../core/log';
import type { QueryParams } from '../../../core/url';
import { readEach } from '../../../core/wire';
import type { RecommendationsQuery } from '../../../model/catalog/search';
import type { MediaObject } from '../../../model/media/MediaObject';
import type { TitleObject } from '../../../model/media/TitleObject';
import { adapterContext } from '../../core/AdapterContext';
import { supportedMediaFromJson } from '../mappers/ContentMapper';
import { titleFromJson } from '../mappers/TitleMapper';
import { Vrx8Api } from '../requests/Vrx8Api';
import type { Vrx8CatalogAdapter } from '../Vrx8CatalogAdapter';
import { assetsOfPage } from './assetsOfPage';
import { getAdultHeaders, offsetToFixedPaging } from './query';

const TAG = 'Vrx8CatalogAdapter';

export async function getMoreLikeThis(
  { vrx8Requester }: Vrx8CatalogAdapter,
  { id }: MediaObject,
  query: RecommendationsQuery,
): Promise<MediaObject[]> {
  // The caller counts items by offset and the back office counts pages, so an offset of 4 with 4
  // to a page asks for page 2.
  const request = Vrx8Api.getMoreLikeThis(id, offsetToFixedPaging(query), getAdultHeaders());
  return readEach(
    assetsOfPage(await vrx8Requester.sendRequest(request)),
    'moreLikeThis.content',
    supportedMediaFromJson,
  );
}

export async function sendRecommendationsQuery(
  { vrx8Requester }: Vrx8CatalogAdapter,
  query: QueryParams,
): Promise<TitleObject[]> {
  const request = Vrx8Api.sendRecommendationsQuery(adapterContext.language, query, getAdultHeaders());
  // The answer is read leniently, so a body of another shape ends in the log entry and the empty
  // list below, not in an exception.
  const { content } = fieldsOf(await vrx8Requester.sendRequest(request));
  // An empty array is a valid answer and gives an empty list without the error entry.
  if (Array.isArray(content)) return readEach(content, 'recommendations.content', titleFromJson);
  Log.error(TAG, 'Could not parse recommendations!');
  return [];
}
