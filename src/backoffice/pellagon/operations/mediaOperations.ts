import { SortVodBy } from '../../../model/catalog/sorting';
import type { MediaOperations } from '../../core/adapter/MediaOperations';
import { getOnNow } from '../../core/onNow';
import { getContent } from '../catalogue/content';
import { loadDiscovery } from '../catalogue/loadDiscovery';
import { ScaledPicture } from '../mappers/pictures';
import type { Operations } from '../PellagonAdapter';

export const mediaOperations: Operations<MediaOperations> = {
  getContent(filters, options) {
    return getContent(this, filters, options);
  },

  getOnNow(pageSize) {
    return getOnNow(this, pageSize, this.userProperties.onNowChannelIds);
  },

  getAvailableVODSortOptions: async () => [SortVodBy.Default, SortVodBy.Title, SortVodBy.ProductionYear],

  getPictureUrl({ picture, size, mode, filters }) {
    if (!picture) return '';
    // The others come from the content service.
    if (!(picture instanceof ScaledPicture))
      return this.images.getPictureUrl({ url: picture.url, size, mode, filters });
    const { pictureServiceUrl } = this.userProperties;
    const path = picture.getPath(size);
    const [kind, vendor = ''] = path.split('/');
    const prefix = kind === 'vod' ? `/${this.entitlements.getVendorPrefix(vendor)}/` : '';
    return pictureServiceUrl && pictureServiceUrl + `${prefix}${path}`.replace(/\/{2,}/g, '/');
  },

  async getTitleById(id, query) {
    return (await loadDiscovery()).getTitleById(this, id, query);
  },

  getEpisodeById(id, query) {
    return this.getTitleById(id, query);
  },

  async getEventById(id) {
    return (await loadDiscovery()).getEventById(this, id);
  },

  async updateMedia(media, what) {
    return (await loadDiscovery()).updateMedia(this, media, what);
  },

  async getSeriesById(id, query) {
    return (await loadDiscovery()).getSeriesById(this, id, query);
  },

  async getSeriesSeasonsById(id, query) {
    return (await loadDiscovery()).getSeriesSeasonsById(this, id, query);
  },

  async *getSeriesEpisodesById(id, query) {
    return yield* (await loadDiscovery()).getEpisodes(this, id, query);
  },

  async *getSeasonEpisodesById(id, query) {
    return yield* (await loadDiscovery()).getEpisodes(this, id, query);
  },

  async getRecommendedEpisode({ id, vendor }, seasonId, fallbackId) {
    return (await loadDiscovery()).getRecommendedEpisode(this, seasonId || fallbackId || id, vendor);
  },
};
