import type { QueryParams } from '../../../core/url';
import type { HeaderMap, JsonRequest } from '../../core/http/JsonRequest';
import { requestTo, secretPathTo } from '../../core/http/JsonRequest';
import { Vrx8Endpoints } from '../protocol/endpoints';
import type { SeriesItemType, SeriesSortType } from '../protocol/vocabulary';

export type FixedPaging = { readonly page: number; readonly limit: number };

export type SeriesItemsQuery = {
  readonly assetType: SeriesItemType;
  readonly language: string;
  /** The first decides first. */
  readonly sort: readonly SeriesSortType[];
  readonly page: number;
  readonly size: number;
};

export function getChannels(language: string): JsonRequest {
  return { ...requestTo(Vrx8Endpoints.getChannels, {}), queryParams: { language } };
}

export function getEPG(stationIds: readonly string[], start: Date, end: Date): JsonRequest {
  const queryParams = { stationIds: stationIds.join(','), startTime: toMinute(start), endTime: toMinute(end) };
  return { ...requestTo(Vrx8Endpoints.getEPG, {}), queryParams };
}

export function getContent(filters: readonly string[], query: QueryParams, headers: HeaderMap): JsonRequest {
  return asking(requestTo(Vrx8Endpoints.getContent, { filters }), query, headers);
}

export function getFolder(folderId: string, vendor: string, language: string, headers: HeaderMap): JsonRequest {
  return asking(requestTo(Vrx8Endpoints.getFolder, { vendor, folderId }), { language }, headers);
}

export function getAssetById(assetId: string, language: string, headers: HeaderMap): JsonRequest {
  return asking(requestTo(Vrx8Endpoints.getAssetById, { assetId }), { language }, headers);
}

export function getAssetsByIds(uids: readonly string[], language: string, headers: HeaderMap): JsonRequest {
  const query = { uids: uids.join(','), size: uids.length, language };
  return asking(requestTo(Vrx8Endpoints.getAssetsByIds, {}), query, headers);
}

export function getAssetAccess(assetId: string, headers: HeaderMap): JsonRequest {
  return asking(requestTo(Vrx8Endpoints.getAssetAccess, { assetId }), {}, headers);
}

export function getSeriesItemsPage(assetId: string, query: SeriesItemsQuery, headers: HeaderMap): JsonRequest {
  return asking(requestTo(Vrx8Endpoints.getSeriesItemsPage, { assetId }), query, headers);
}

export function sendSearchQuery(phrase: string, query: QueryParams, headers: HeaderMap): JsonRequest {
  return asking(secretPathTo(Vrx8Endpoints.sendSearchQuery, { phrase }), query, headers);
}

export function getMoreLikeThis(assetId: string, paging: FixedPaging, headers: HeaderMap): JsonRequest {
  return asking(requestTo(Vrx8Endpoints.getMoreLikeThis, { assetId }), paging, headers);
}

export function sendRecommendationsQuery(language: string, query: QueryParams, headers: HeaderMap): JsonRequest {
  return asking(requestTo(Vrx8Endpoints.sendRecommendationsQuery, {}), { language, ...query }, headers);
}

function asking(request: JsonRequest, queryParams: QueryParams, additionalHeaders: HeaderMap): JsonRequest {
  return { ...request, queryParams, additionalHeaders };
}

/** "2025-03-01T18:30Z" */
function toMinute(date: Date): string {
  return `${date.toISOString().slice(0, 16)}Z`;
}
