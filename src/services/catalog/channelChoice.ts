import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import type { ChannelObject } from '../../model/media/ChannelObject';
import { ChannelListType, withKnownGenre } from '../profile/channelList';
import type { ChannelsCache } from './ChannelsCache';

const TAG = 'Catalog';

/** The list that the viewer zaps through. */
export async function getProfileChannels(cache: ChannelsCache): Promise<readonly ChannelObject[]> {
  const profile = mw.customer.getCurrentProfile();
  // Genres and favourites are found in the line-up: before that has been loaded, there would seem to be none.
  const [chosen, channels] = await Promise.all([profile.getCurrentChannelList(), cache.getChannels()]);
  const { type, genre } = withKnownGenre(chosen, cache.getChannelsGenres());
  switch (type) {
    case ChannelListType.Favorites:
      await cache.profileListsRefresh;
      return profile.favoriteChannels;
    case ChannelListType.Genres:
      return cache.getChannels({ genre });
    case ChannelListType.Subscribed:
      return channels.filter((channel) => channel.isSubscribed);
    default:
      return channels;
  }
}

/** The last one played, also from outside the viewer's list; else the operator's default; else the list's first. */
export async function chooseStartChannel(cache: ChannelsCache, mayResume: boolean): Promise<ChannelObject> {
  const profile = mw.customer.getCurrentProfile();
  const [[first], lastId] = await Promise.all([
    getProfileChannels(cache),
    mayResume ? profile.getLastPlayedChannelId() : undefined,
  ]);
  if (!first) {
    const message = 'Unable to find last played channel - channels lineup is missing';
    throw new MWError(MWErrorType.PlaybackNoChannelsAvailable, message);
  }

  const last = lastId && cache.getChannelById(lastId);
  if (last) {
    Log.debug(TAG, 'Found last played channel with id', lastId);
    return last;
  }
  const { defaultChannelID } = mw.configuration;
  const byDefault = defaultChannelID && cache.getChannelById(defaultChannelID);
  if (byDefault) {
    Log.debug(TAG, 'Found default channel with id', defaultChannelID);
    return byDefault;
  }
  if (defaultChannelID) Log.error(TAG, 'Can not get channel by id with default channel id', defaultChannelID);
  Log.debug(
    TAG,
    'Failed to find last played channel in current channels lineup - returning the first available one:',
    first,
  );
  return first;
}
