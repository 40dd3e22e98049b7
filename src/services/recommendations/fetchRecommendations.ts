import { boProxy } from '../../backoffice/core/boProxy';
import { mw } from '../../core/mw';
import type { RecommendationsQuery } from '../../model/catalog/search';
import { RecommendationsSource } from '../../model/catalog/search';
import type { MediaObject } from '../../model/media/MediaObject';

const PICKED_HERE = [RecommendationsSource.Vod, RecommendationsSource.Epg];

/** What the back office recommends or, where the operator prefers that, what the device picks by itself. */
export async function fetchRecommendations(query: RecommendationsQuery): Promise<MediaObject[]> {
  if (mw.configuration.moreLikeThisFromBO || !query.sources.some((source) => PICKED_HERE.includes(source))) {
    return mw.configuration.recommendationsSupported ? boProxy.bo.getRecommendations(query) : [];
  }
  const { pickRecommendations } = await import('./pickRecommendations');
  return pickRecommendations(query);
}
