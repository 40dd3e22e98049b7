import { forwardTo } from '../../../core/forwardTo';
import { SortVodBy } from '../../../model/catalog/sorting';
import type { MediaOperations } from '../../core/adapter/MediaOperations';
import { getOnNow } from '../../core/onNow';
import { fetchAsset, getAssetById, getMediaByIds } from '../catalogue/assets';
import { getContent } from '../catalogue/content';
import { loadDetails } from '../catalogue/loadDetails';
import { loadDiscovery } from '../catalogue/loadDiscovery';
import { reelFromJson } from '../mappers/ReelMapper';
import type { Operations } from '../Vrx8CatalogAdapter';

type LeftOut =
  // Nothing is recorded.
  | 'getRecordingEventById'
  // Nothing has a second id, under which an editor could link to it.
  | 'getSoftlinkCategory'
  | 'getSoftlinkTitle'
  | 'isSeenFilterAvailable'
  | 'needsSeriesAvailabilityWorkaround';

export const mediaOperations: Operations<MediaOperations, LeftOut> = {
  ...forwardTo(loadDiscovery, 'getSeriesById', 'getSeriesSeasonsById', 'getRecommendedEpisode'),
  ...forwardTo(loadDetails, 'getEventById', 'getLiveEventById', 'getSportEventById', 'updateMedia'),

  getContent(filters, options) {
    return getContent(this, filters, options);
  },

  getOnNow(pageSize) {
    return getOnNow(this, pageSize);
  },

  getSwimlaneDynamicTitle: () => '',

  getAvailableVODSortOptions: async () => [SortVodBy.Default, SortVodBy.Title, SortVodBy.ProductionYear],

  getPictureUrl({ picture, size, mode, filters }) {
    return picture ? this.dynamicImageService.getPictureUrl({ url: picture.url, size, mode, filters }) : '';
  },

  getAssetById(id) {
    return getAssetById(this, id);
  },

  getMediaByIds(ids) {
    return getMediaByIds(this, ids);
  },

  async getTitleById(id) {
    return (await loadDetails()).getTitleById(this, id);
  },

  getEpisodeById(id) {
    return this.getTitleById(id);
  },

  async getReelById(id) {
    return reelFromJson(await fetchAsset(this, id));
  },

  async getLiveEventsStatuses(ids) {
    return (await this.openTicketOffice()).fetchLiveStatuses(ids);
  },

  async *getSeriesEpisodesById(id, query) {
    return yield* (await loadDiscovery()).getSeriesEpisodesById(this, id, query);
  },

  getSeasonEpisodesById(id, query) {
    return this.getSeriesEpisodesById(id, query);
  },

  async *getEpisodesFromSeasons(seasons, query) {
    return yield* (await loadDiscovery()).getEpisodesFromSeasons(this, seasons, query);
  },
};
