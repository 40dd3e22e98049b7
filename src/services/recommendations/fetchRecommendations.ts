import { boProxy } from '../../backoffice/core/boProxy';
import { isNotSupportedError } from '../../core/errors';
import { mw } from '../../core/mw';
import type { RecommendationsQuery } from '../../model/catalog/search';
import { RecommendationsSource } from '../../model/catalog/search';
import type { MediaObject } from '../../model/media/MediaObject';

const PICKED_HERE = [RecommendationsSource.Vod, RecommendationsSource.Epg];

/**
 * What the back office recommends or, where the operator prefers that or it doesn't know what is like something, what the
 * device picks by itself.
 */
export async function fetchRecommendations(query: RecommendationsQuery): Promise<MediaObject[]> {
  const canPick = query.sources.some((source) => PICKED_HERE.includes(source));
  if (mw.configuration.moreLikeThisFromBO || !canPick) {
    if (!mw.configuration.recommendationsSupported) return [];
    try {
      return await boProxy.bo.getRecommendations(query);
    } catch (error) {
      if (!canPick || !isNotSupportedError(error)) throw error;
    }
  }
  const { pickRecommendations } = await import('./pickRecommendations');
  return pickRecommendations(query);
}
