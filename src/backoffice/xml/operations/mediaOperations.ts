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

export const mediaOperations: Operations<MediaOperations> = {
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

  async getMediaByIds(ids) {
    return (await loadDiscovery()).getMediaByIds(this, ids);
  },

  async getTitleById(id) {
    return (await loadDiscovery()).getTitleById(this, id);
  },

  getEpisodeById(id) {
    return this.getTitleById(id);
  },

  async getEventById(id) {
    return (await loadDiscovery()).getEventById(this, id);
  },

  async getSoftlinkTitle(id, idType) {
    return (await loadDiscovery()).getTitleById(this, id, idType);
  },

  async getSoftlinkCategory(id, idType) {
    return (await loadDiscovery()).getSoftlinkCategory(this, id, idType);
  },

  async updateMedia(media, what) {
    return (await loadDiscovery()).updateMedia(this, media, what);
  },

  async getSeriesById(id) {
    return (await loadDiscovery()).getSeriesById(this, id);
  },

  async getSeriesSeasonsById(id, query) {
    return (await loadDiscovery()).getSeriesSeasonsById(this, id, query);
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

  async getRecommendedEpisode(series, seasonId, fallbackId) {
    return (await loadDiscovery()).getRecommendedEpisode(this, seasonId || fallbackId || series.id);
  },
};
