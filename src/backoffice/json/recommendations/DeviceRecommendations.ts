import { Log } from '../../../core/log';
import type { RecommendationsQuery } from '../../../model/catalog/search';
import { RecommendationsSource } from '../../../model/catalog/search';
import type { MediaObject } from '../../../model/media/MediaObject';
import { createRecommendationsEngine } from './createRecommendationsEngine';
import type { RecommendationsAdapter, RecommendationsEngine } from './RecommendationsEngine';

/** Recommendations that the device makes itself, for an operator whose back office makes none. */
export class DeviceRecommendations {
  private readonly epgRecommendationsEngine: RecommendationsEngine | null;
  private readonly vodRecommendationsEngine: RecommendationsEngine | null;

  constructor(adapter: RecommendationsAdapter) {
    this.epgRecommendationsEngine = createRecommendationsEngine(RecommendationsSource.Epg, adapter);
    this.vodRecommendationsEngine = createRecommendationsEngine(RecommendationsSource.Vod, adapter);
  }

  async getRecommendations(query: RecommendationsQuery): Promise<MediaObject[]> {
    const lists = await Promise.all([
      query.sources.includes(RecommendationsSource.Epg) ? ask(this.epgRecommendationsEngine, 'EPG', query) : [],
      query.sources.includes(RecommendationsSource.Vod) ? ask(this.vodRecommendationsEngine, 'VOD', query) : [],
    ]);
    return lists.flat();
  }

  dispose(): void {
    this.epgRecommendationsEngine?.dispose?.();
    this.vodRecommendationsEngine?.dispose?.();
  }
}

async function ask(
  engine: RecommendationsEngine | null,
  name: string,
  query: RecommendationsQuery,
): Promise<MediaObject[]> {
  if (engine) return engine.getRecommendations(query);
  Log.error('Vrx8CatalogAdapter', `${name} recommendations engine not created!`);
  return [];
}
