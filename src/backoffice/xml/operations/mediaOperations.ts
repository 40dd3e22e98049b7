import { forwardTo } from '../../../core/forwardTo';
import { SpecialFilter } from '../../../model/catalog/ContentFilter';
import { RecommendationsSource } from '../../../model/catalog/search';
import { SortVodBy } from '../../../model/catalog/sorting';
import type { MediaOperations } from '../../core/adapter/MediaOperations';
import { getOnNow } from '../../core/onNow';
import { getContent } from '../catalogue/content';
import { loadDiscovery } from '../catalogue/loadDiscovery';
import type { Operations } from '../QuorinAdapter';

/** The rows whose names come with their titles. */
const NAMED_BY: Readonly<Record<string, RecommendationsSource | undefined>> = {
  [SpecialFilter.RecommendationsForWatchedMovie]: RecommendationsSource.WatchedMovies,
  [SpecialFilter.RecommendationsForWatchedGenre]: RecommendationsSource.WatchedGenre,
};

type LeftOut =
  // There are no reels, and what is live is a programme.
  | 'getLiveEventById'
  | 'getLiveEventsStatuses'
  | 'getReelById'
  | 'getSportEventById'
  // A recording comes with its programme.
  | 'getRecordingEventById'
  | 'needsSeriesAvailabilityWorkaround';

export const mediaOperations: Operations<MediaOperations, LeftOut> = {
  ...forwardTo(
    loadDiscovery,
    'getMediaByIds',
    'getTitleById',
    'getEventById',
    'getSoftlinkTitle',
    'getSoftlinkCategory',
    'updateMedia',
    'getSeriesById',
    'getSeriesSeasonsById',
    'getRecommendedEpisode',
  ),

  getContent(filters, options) {
    return getContent(this, filters, options);
  },

  getOnNow(pageSize) {
    return getOnNow(this, pageSize);
  },

  getSwimlaneDynamicTitle({ value, index = 0 }) {
    const source = NAMED_BY[value];
    return (source && this.watchedRecommendations?.[source]?.getName(index)) ?? '';
  },

  getAvailableVODSortOptions: async () => [SortVodBy.Default, SortVodBy.Title, SortVodBy.ProductionYear],

  isSeenFilterAvailable: () => true,

  getPictureUrl({ picture, size, mode, filters }) {
    return picture ? this.dynamicImageService.getPictureUrl({ url: picture.url, size, mode, filters }) : '';
  },

  async getAssetById(id) {
    return this.getTitleById(id);
  },

  getEpisodeById(id) {
    return this.getTitleById(id);
  },

  async *getSeriesEpisodesById(id, query) {
    return yield* (await loadDiscovery()).getSeriesEpisodesById(this, id, query);
  },

  async *getSeasonEpisodesById(id, query) {
    return yield* (await loadDiscovery()).getSeasonEpisodesById(this, id, query);
  },

  async *getEpisodesFromSeasons(seasons, query) {
    return yield* (await loadDiscovery()).getEpisodesFromSeasons(this, seasons, query);
  },
};
