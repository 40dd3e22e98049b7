import type { EventEmitter } from '../core/EventEmitter';
import { MWErrorType } from '../core/errorTypes';
import { mw } from '../core/mw';
import type { ChannelObject } from '../model/media/ChannelObject';
import { isChannel, isEvent, isTitle } from '../model/media/guards';
import type { MediaObject } from '../model/media/MediaObject';
import { PlayerError } from './PlayerError';
import type { PlayerEvents } from './playerEvents';
import { PlayerEvent } from './playerEvents';

interface ValidatedPlayer extends Pick<EventEmitter<PlayerEvents>, 'notify'> {
  getCurrentMedia(): MediaObject | undefined;
  stop(): Promise<void>;
}

/** Holds what plays against the catalogue as it is now: another network may have another line-up. */
export async function validateMedia(player: ValidatedPlayer): Promise<void> {
  const media = player.getCurrentMedia();
  if (!media) return;
  if (isChannel(media)) return validateChannel(player, media);
  // The viewer may have moved on during the lookup.
  if ((await isStillOffered(media)) || !media.equals(player.getCurrentMedia())) return;
  // While it still plays, so that whoever tells the viewer can note the place.
  player.notify(PlayerEvent.Error, createError(MWErrorType.PlaybackSessionContentNotPlayable, media));
  await player.stop();
}

async function validateChannel(player: ValidatedPlayer, media: ChannelObject): Promise<void> {
  const channel = mw.catalog.getChannelById(media.id);
  if (channel?.isAvailableByPolicy) return;

  await player.stop();
  if (channel) return player.notify(PlayerEvent.ChannelNotAvailableByPolicy);
  const hasChannels = mw.catalog.getSortedChannelsIds().length > 0;
  const type = hasChannels ? MWErrorType.PlaybackChannelNotAvailable : MWErrorType.PlaybackNoChannelsAvailable;
  player.notify(PlayerEvent.Error, createError(type, media));
}

function createError(type: MWErrorType, media: MediaObject): PlayerError {
  return new PlayerError(type, '', '', '', media);
}

async function isStillOffered(media: MediaObject): Promise<boolean> {
  if (isTitle(media)) return Boolean((await mw.catalog.getTitleById(media.id, { vendor: media.vendor })).getPlayable());
  if (!isEvent(media)) return true;
  const event = await mw.catalog.getEventById(media.id);
  return Boolean(event.getPlayable() && mw.catalog.getChannelById(event.channelId));
}
