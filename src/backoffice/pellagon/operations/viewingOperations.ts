import { forwardTo } from '../../../core/forwardTo';
import type { ViewingOperations } from '../../core/adapter/ViewingOperations';
import { getContinueWatching, setBookmark } from '../account/bookmarks';
import { changeFavoriteChannels, getFavoriteChannels } from '../account/favourites';
import * as watchList from '../account/watchList';
import { loadDiscovery } from '../catalogue/loadDiscovery';
import type { Operations } from '../PellagonAdapter';

/** All lists are the account's: no command names a profile. */
export const viewingOperations: Operations<ViewingOperations> = {
  ...forwardTo(loadDiscovery, 'getLastViewedEpisodes'),

  getWatchList() {
    return watchList.getWatchList(this);
  },

  getWatchlistMediaInfo: watchList.getWatchlistMediaInfo,

  addMediaToWatchList(_profile, media) {
    return watchList.addMediaToWatchList(this, media);
  },

  removeMediaFromWatchList(_profile, media) {
    return watchList.removeMediaFromWatchList(this, media);
  },

  getContinueWatching(limits) {
    return getContinueWatching(this, limits);
  },

  removeAssetFromContinueWatching(media) {
    return setBookmark(this, media, 0);
  },

  setBookmark(media, seconds) {
    return setBookmark(this, media, seconds);
  },

  deleteBookmark(media) {
    return setBookmark(this, media, 0);
  },

  getFavoriteChannels() {
    return getFavoriteChannels(this);
  },

  addFavoriteChannel(_profile, channelId) {
    return changeFavoriteChannels(this, (ids) => [...ids.filter((id) => id !== channelId), channelId]);
  },

  removeFavoriteChannel(_profile, channelId) {
    return changeFavoriteChannels(this, (ids) => ids.filter((id) => id !== channelId));
  },
};
