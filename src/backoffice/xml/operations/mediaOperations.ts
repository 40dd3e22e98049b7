import { forwardTo } from '../../../core/forwardTo';
import { appendOptionsToUrl } from '../../../core/url';
import { SpecialFilter } from '../../../model/catalog/ContentFilter';
import { RecommendationsSource } from '../../../model/catalog/search';
import { SortVodBy } from '../../../model/catalog/sorting';
import { PictureMode } from '../../../model/pictures/Picture';
import { adapterContext } from '../../core/AdapterContext';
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

  async *getContent(filters, options) {
    const { sorting } = options;
    const isSortedHere = filters.length === 1 && sorting && sorting.type !== SortVodBy.Default;
    if (!isSortedHere) return yield* getContent(this, filters, options);
    return yield* (await loadDiscovery()).getSortedContent(this, filters, options, sorting);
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

  getPictureUrl({ picture, size, mode = PictureMode.CROP, filters }) {
    if (!picture) return '';
    const { url } = picture;
    const hasService = Boolean(adapterContext.settings.environment.ImageServiceURL);
    if (hasService) return this.dynamicImageService.getPictureUrl({ url, size, mode, filters });
    // Then the back office itself delivers its pictures in any size. Others are files of the application.
    return /^https?:/.test(url)
      ? appendOptionsToUrl(url, { mode, w: size?.width || undefined, h: size?.height || undefined })
      : url;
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
