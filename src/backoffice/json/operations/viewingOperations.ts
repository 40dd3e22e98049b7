import type { ViewingOperations } from '../../core/adapter/ViewingOperations';
import { Vrx8Api } from '../requests/Vrx8Api';
import type { Operations } from '../Vrx8CatalogAdapter';
import { getFavoriteChannels } from '../viewing/favourites';
import * as history from '../viewing/history';
import * as watchList from '../viewing/watchList';

export const viewingOperations: Operations<ViewingOperations> = {
  getWatchList(profile, freshness) {
    return watchList.getWatchList(this, profile, freshness);
  },

  addMediaToWatchList(profile, media) {
    return watchList.addMediaToWatchList(this, profile, media);
  },

  removeMediaFromWatchList(profile, media) {
    return watchList.removeMediaFromWatchList(this, profile, media);
  },

  getWatchlistMediaInfo: watchList.getWatchlistMediaInfo,

  getContinueWatching(limits) {
    return history.getContinueWatching(this, limits);
  },

  removeAssetFromContinueWatching(media) {
    return history.removeAssetFromContinueWatching(this, media);
  },

  getLastViewedEpisodes(seriesId, freshness) {
    return history.getLastViewedEpisodes(this, seriesId, freshness);
  },

  setBookmark(...bookmark) {
    return history.setBookmark(this, ...bookmark);
  },

  deleteBookmark(media) {
    return history.deleteBookmark(this, media);
  },

  getFavoriteChannels(profile) {
    return getFavoriteChannels(this, profile);
  },

  addFavoriteChannel(profile, channelId) {
    return this.viewingWriter.send(Vrx8Api.addFavoriteChannel(profile.id, channelId));
  },

  removeFavoriteChannel(profile, channelId) {
    return this.viewingWriter.send(Vrx8Api.removeFavoriteChannel(profile.id, channelId));
  },
};
