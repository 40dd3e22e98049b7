import type { ContentFilter } from '../../../model/catalog/ContentFilter';
import type { RecommendationsQuery } from '../../../model/catalog/search';
import type { MediaObject } from '../../../model/media/MediaObject';

export const MOST_SIMILAR = 10;
export const MOST_GENERAL = 20;

export interface RecommendationsEngine {
  getRecommendations(query: RecommendationsQuery): Promise<MediaObject[]>;
  /** Ends what it listens to. */
  dispose?(): void;
}

/** What the engines ask of the adapter that made them. */
export interface RecommendationsAdapter {
  getFakeVodRecommendationsSource(): Promise<ContentFilter | null>;
}
