import { notSupported } from '../core/errors';
import { Errors } from '../core/readyErrors';
import type { Download } from '../model/downloads/downloadTypes';
import type { ChannelObject } from '../model/media/ChannelObject';
import { isChannel } from '../model/media/guards';
import type { MediaObject } from '../model/media/MediaObject';
import { MediaType } from '../model/media/mediaTypes';
import type { PlayerType } from '../platform/nativePlayer';
import type { PlaybackController } from './controller/PlaybackController';
import { LiveChannelPlayer } from './live/LiveChannelPlayer';

export async function createController(
  playerType: PlayerType,
  media: MediaObject | Download,
): Promise<PlaybackController> {
  if (isChannel(media)) return createChannelController(playerType, media);
  switch (media.getType()) {
    case MediaType.Download:
    case MediaType.Recording:
    case MediaType.Title:
    case MediaType.Sport:
    case MediaType.EmbeddedTrailer:
    case MediaType.Event:
    case MediaType.Preview:
    case MediaType.Reel:
    case MediaType.Audio:
    case MediaType.Test:
    case MediaType.LiveEvent:
      throw notSupported(`Playback of the media type ${media.getType()}`);
    default:
      throw Errors.PlayerNotSupportedSource;
  }
}

function createChannelController(playerType: PlayerType, channel: ChannelObject): PlaybackController {
  if (isDvb(channel)) throw notSupported('Playback from a tuner');
  if (channel.isPPV) throw notSupported('Playback of a pay-per-view channel');
  return new LiveChannelPlayer(playerType, channel);
}

export function isDvb(media: MediaObject): boolean {
  return /^dvb[ct]:\/\//i.test(media.getPlayable()?.getUrl() ?? '');
}
