import { forwardTo } from '../../../core/forwardTo';
import { SortVodBy } from '../../../model/catalog/sorting';
import type { MediaOperations } from '../../core/adapter/MediaOperations';
import { getOnNow } from '../../core/onNow';
import { getContent } from '../catalogue/content';
import { loadDiscovery } from '../catalogue/loadDiscovery';
import { ScaledPicture } from '../mappers/pictures';
import type { Operations } from '../PellagonAdapter';

type LeftOut =
  // Whoever asks for something names its kind and its vendor.
  | 'getAssetById'
  | 'getMediaByIds'
  // Nothing has a second id, under which an editor could link to it.
  | 'getSoftlinkCategory'
  | 'getSoftlinkTitle'
  // There are no reels, and what is live is a programme.
  | 'getLiveEventById'
  | 'getLiveEventsStatuses'
  | 'getReelById'
  | 'getSportEventById'
  // A recording comes with its programme.
  | 'getRecordingEventById'
  // All episodes of a series come in one list.
  | 'getEpisodesFromSeasons'
  | 'needsSeriesAvailabilityWorkaround'
  | 'getSwimlaneDynamicTitle'
  | 'isSeenFilterAvailable';

export const mediaOperations: Operations<MediaOperations, LeftOut> = {
  ...forwardTo(
    loadDiscovery,
    'getTitleById',
    'getEventById',
    'updateMedia',
    'getSeriesById',
    'getSeriesSeasonsById',
    'getRecommendedEpisode',
  ),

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

  getEpisodeById(id, query) {
    return this.getTitleById(id, query);
  },

  async *getSeriesEpisodesById(id, query) {
    return yield* (await loadDiscovery()).getEpisodes(this, id, query);
  },

  async *getSeasonEpisodesById(id, query) {
    return yield* (await loadDiscovery()).getEpisodes(this, id, query);
  },
};
