import type { HeaderMap, JsonRequest } from '../../core/http/JsonRequest';
import { requestTo, withBody } from '../../core/http/JsonRequest';
import { Vrx8Endpoints } from '../protocol/endpoints';

export function setBookmark(
  assetId: string,
  profileId: string | undefined,
  positionSeconds: number,
  groupMediaId?: string,
  isWatched?: boolean,
  nextMediaId?: string,
): JsonRequest {
  return {
    ...requestTo(Vrx8Endpoints.setBookmark, { assetId }),
    queryParams: profileId ? { profileId } : undefined,
    body: JSON.stringify({ progress: Math.floor(positionSeconds), groupMediaId, isWatched, nextMediaId }),
  };
}

export function deleteBookmark(assetId: string, profileId: string): JsonRequest {
  return { ...requestTo(Vrx8Endpoints.deleteBookmark, { assetId }), queryParams: { profileId } };
}

export function getBookmark(assetId: string, profileId: string): JsonRequest {
  return { ...requestTo(Vrx8Endpoints.getBookmark, { assetId }), queryParams: { profileId } };
}

export function getRecentlyWatchedItems(profileId: string, count: number, page: number): JsonRequest {
  return { ...requestTo(Vrx8Endpoints.getRecentlyWatchedItems, { profileId }), queryParams: { count, page } };
}

export function removeAssetFromContinueWatching(profileId: string, assetId: string): JsonRequest {
  return requestTo(Vrx8Endpoints.removeAssetFromContinueWatching, { profileId, assetId });
}

export function getLastViewedEpisodes(seriesId: string, profileId: string, additionalHeaders: HeaderMap): JsonRequest {
  const request = requestTo(Vrx8Endpoints.getLastViewedEpisodes, { seriesId });
  return { ...request, queryParams: { profileId }, additionalHeaders };
}

export function getWatchList(
  profileId: string,
  queryParams: { readonly page: number; readonly size: number },
  additionalHeaders: HeaderMap,
): JsonRequest {
  return { ...requestTo(Vrx8Endpoints.getWatchList, { profileId }), queryParams, additionalHeaders };
}

export function addMediaToWatchList(profileId: string, assetId: string, assetType: string): JsonRequest {
  return withBody(requestTo(Vrx8Endpoints.addMediaToWatchList, { profileId, assetId }), { assetType });
}

export function removeMediaFromWatchList(profileId: string, assetId: string): JsonRequest {
  return requestTo(Vrx8Endpoints.removeMediaFromWatchList, { profileId, assetId });
}

export function getFavoriteChannels(profileId: string): JsonRequest {
  return requestTo(Vrx8Endpoints.getFavoriteChannels, { profileId });
}

export function addFavoriteChannel(profileId: string, channelId: string): JsonRequest {
  return requestTo(Vrx8Endpoints.addFavoriteChannel, { profileId, channelId });
}

export function removeFavoriteChannel(profileId: string, channelId: string): JsonRequest {
  return requestTo(Vrx8Endpoints.removeFavoriteChannel, { profileId, channelId });
}
