import type { GuideRequest } from '../../backoffice/core/adapter/GuideOperations';
import { CacheType } from './catalogEvents';

/** Asks for a refresh of only this part of the guide. */
export interface RefreshEPGCacheParams extends GuideRequest {
  readonly cacheType: CacheType.EPG;
}

export type CacheToRefresh = CacheType | RefreshEPGCacheParams;

export function isRefreshEPGCacheParams(value: CacheToRefresh): value is RefreshEPGCacheParams {
  return typeof value === 'object' && value.cacheType === CacheType.EPG;
}
