import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { shuffled } from '../../../core/random';
import { HOUR_MS } from '../../../core/time';
import type { RecommendationsQuery } from '../../../model/catalog/search';
import { RecommendationsSource } from '../../../model/catalog/search';
import { isEvent, isSeries, isTitle } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { genresIntersect } from '../../../model/media/mediaLists';
import type { RecommendationsAdapter, RecommendationsEngine } from './RecommendationsEngine';
import { MOST_GENERAL, MOST_SIMILAR } from './RecommendationsEngine';

const TAG = 'FakeVodRecommendations';

const PAGE_SIZE = 50;
const LIFETIME_MS = HOUR_MS;

/** Recommends from the first page of one filter of the catalogue, by genre. */
export class FakeVodRecommendations implements RecommendationsEngine {
  private movies: readonly MediaObject[] = [];
  private moviesRetrieveTime = 0;
  /** The back office leaves adult titles out by the profile that asks, so the list is good for that one only. */
  private moviesProfileId: string | undefined;
  private noSource = false;

  constructor(private readonly boAdapter: RecommendationsAdapter) {}

  async getRecommendations({ sources, media }: RecommendationsQuery): Promise<MediaObject[]> {
    if (sources.includes(RecommendationsSource.Epg)) {
      Log.error(TAG, 'FakeVodRecommendationsEngine does not support epg recommendations!');
    }
    if (sources.includes(RecommendationsSource.Vod)) return this.loadVODRecommendations(media);
    Log.error(TAG, 'Source of recommendations not provided!');
    return [];
  }

  private async loadVODRecommendations(media: MediaObject | undefined): Promise<MediaObject[]> {
    const isStale = this.movies.length === 0 || Date.now() - this.moviesRetrieveTime > LIFETIME_MS;
    const profileId = mw.customer.currentProfile?.id;
    if ((isStale || profileId !== this.moviesProfileId) && !this.noSource) {
      this.movies = await this.fetchMovies();
      this.moviesProfileId = profileId;
    }
    if (!media) return shuffled(this.movies).slice(0, MOST_GENERAL);

    const others = this.movies.filter(({ id }) => id !== media.id);
    const work = isEvent(media) ? media.title : media;
    const similar = isTitle(work) || isSeries(work) ? others.filter(genresIntersect(work)) : [];
    return (similar.length > 0 ? similar : others).slice(0, MOST_SIMILAR);
  }

  private async fetchMovies(): Promise<MediaObject[]> {
    try {
      const source = await this.boAdapter.getFakeVodRecommendationsSource();
      if (!source) {
        this.noSource = true;
        return [];
      }
      const { value } = await mw.catalog.getContent([source], { pageSize: PAGE_SIZE }).next();
      this.moviesRetrieveTime = Date.now();
      return value;
    } catch (error) {
      Log.error(TAG, 'Error fetching recommendations:', error);
      return [];
    }
  }
}
