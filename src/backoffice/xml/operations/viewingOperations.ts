/*
 * Covers a viewer's watch list, positions in media and favourite channels. The watch list and what
 * to continue are left to other modules, which get the adapter as `this` where they need it.
 * Favourites are read through `requester`, while changes of positions and favourites go through
 * `writer`, each with an `entry` that says what it changes.
 */
import { idOf } from '../../../core/lenient';
import type { ViewingOperations } from '../../core/adapter/ViewingOperations';
import { itemsOf } from '../mappers/itemsOf';
import { ChannelActions } from '../protocol/vocabulary';
import type { Operations } from '../QuorinAdapter';
import * as questions from '../queries/viewing';
import { getContinueWatching, getLastViewedEpisodes } from '../viewing/continueWatching';
import * as watchList from '../viewing/watchList';

export const viewingOperations: Operations<ViewingOperations> = {
  getWatchList(profile) {
    return watchList.getWatchList(this, profile);
  },

  getWatchlistMediaInfo: watchList.getWatchlistMediaInfo,

  addMediaToWatchList(profile, media) {
    return watchList.addMediaToWatchList(this, profile, media);
  },

  removeMediaFromWatchList(profile, media) {
    return watchList.removeMediaFromWatchList(this, profile, media);
  },

  getContinueWatching(limits) {
    return getContinueWatching(this, limits);
  },

  getLastViewedEpisodes(seriesId) {
    return getLastViewedEpisodes(this, seriesId);
  },

  async removeAssetFromContinueWatching(media) {
    // It may wait for the network, and somebody else may watch by then.
    const question = questions.removeFromContinueWatching(media, this.facts.profileId);
    // The entry is the one that `setBookmark` uses: for the media "7" both send `position in 7`.
    await this.writer.send({ entry: `position in ${media.id}`, question });
  },

  async setBookmark(media, seconds, _seriesId, _isWatched, _nextEpisodeId, profileId) {
    // The profile is settled before the sending is awaited, and only null or undefined falls back
    // to the current one.
    const question = questions.setBookmark(media, seconds, profileId ?? this.facts.profileId);
    await this.writer.send({ entry: `position in ${media.id}`, question }, false);
  },

  // A position is deleted by setting it to 0 seconds, and for the current profile, as no other is
  // passed on.
  deleteBookmark(media) {
    return this.setBookmark(media, 0);
  },

  async getFavoriteChannels({ id }) {
    const answer = await this.requester.ask(questions.getFavoriteChannels(id));
    return itemsOf(answer, 'Channels', 'Channel').map((channel) => idOf(channel.id));
  },

  // Adding and removing share an entry, `favourite 5` for channel 5, and differ only in the
  // action.
  addFavoriteChannel({ id }, channelId) {
    const question = questions.changeFavoriteChannel(id, channelId, ChannelActions.AddToFavorites);
    return this.writer.send({ entry: `favourite ${channelId}`, question });
  },

  removeFavoriteChannel({ id }, channelId) {
    const question = questions.changeFavoriteChannel(id, channelId, ChannelActions.DeleteFromFavorites);
    return this.writer.send({ entry: `favourite ${channelId}`, question });
  },
};
