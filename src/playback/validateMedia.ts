import { MWError, notSupported } from '../core/errors';
import { MWErrorType } from '../core/errorTypes';
import { mw } from '../core/mw';
import { isChannel } from '../model/media/guards';
import type { MediaObject } from '../model/media/MediaObject';
import type { ControllerOwner } from './PlaybackController';
import { PlayerError } from './PlayerError';
import { PlayerEvent } from './playerEvents';

interface ValidatedPlayer extends Pick<ControllerOwner, 'notify'> {
  getCurrentMedia(): MediaObject | undefined;
  stop(): Promise<void>;
}

/** Holds what plays against the catalogue as it is now: another network may have another line-up. */
export async function validateMedia(player: ValidatedPlayer): Promise<void> {
  const media = player.getCurrentMedia();
  if (!media) return;
  if (!isChannel(media)) throw notSupported('Validating anything but a channel');
  const channel = mw.catalog.getChannelById(media.id);
  if (channel?.isAvailableByPolicy) return;

  await player.stop();
  if (channel) return player.notify(PlayerEvent.ChannelNotAvailableByPolicy);
  const hasChannels = mw.catalog.getSortedChannelsIds().length > 0;
  const type = hasChannels ? MWErrorType.PlaybackChannelNotAvailable : MWErrorType.PlaybackNoChannelsAvailable;
  player.notify(PlayerEvent.Error, PlayerError.of(new MWError(type), media));
}
