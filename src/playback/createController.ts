import { notSupported } from '../core/errors';
import { isChannel } from '../model/media/guards';
import type { MediaObject } from '../model/media/MediaObject';
import { LiveChannelPlayer } from './live/LiveChannelPlayer';
import type { ControllerOwner, PlaybackController } from './PlaybackController';

export function createController(owner: ControllerOwner, media: MediaObject): PlaybackController {
  if (!isChannel(media)) throw notSupported(`Playback of the media type ${media.getType()}`);
  if (/^dvb[ct]:\/\//i.test(media.getUrl())) throw notSupported('Playback from a tuner');
  if (media.isPPV) throw notSupported('Playback of a pay-per-view channel');
  return new LiveChannelPlayer(owner, media);
}
