import { notSupported } from '../../../core/errors';
import { RecommendationsSource } from '../../../model/catalog/search';
import { FakeEpgRecommendations } from './FakeEpgRecommendations';
import { FakeVodRecommendations } from './FakeVodRecommendations';
import type { RecommendationsAdapter, RecommendationsEngine } from './RecommendationsEngine';

export function createRecommendationsEngine(
  source: RecommendationsSource,
  adapter: RecommendationsAdapter,
): RecommendationsEngine | null {
  switch (source) {
    case RecommendationsSource.Epg:
      return new FakeEpgRecommendations();
    case RecommendationsSource.Vod:
      return new FakeVodRecommendations(adapter);
    case RecommendationsSource.WatchedMovies:
    case RecommendationsSource.WatchedGenre:
      throw notSupported('Recommending by what was watched');
    default:
      return null;
  }
}
