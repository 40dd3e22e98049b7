import { mw } from '../core/mw';
import { Errors } from '../core/readyErrors';
import type { ChannelObject } from '../model/media/ChannelObject';
import { isChannel, isDownload } from '../model/media/guards';
import type { MediaObject } from '../model/media/MediaObject';
import { MediaType } from '../model/media/mediaTypes';
import type { PlayerType } from '../platform/nativePlayer';
import type { PlaybackController } from './controller/PlaybackController';
import { DvbPlayer, isTunerAddress } from './live/DvbPlayer';
import { FastChannelPlayer } from './live/FastChannelPlayer';
import { LiveChannelPlayer } from './live/LiveChannelPlayer';
import { LiveEventPlayer } from './live/LiveEventPlayer';
import { PPVLivePlayer } from './live/PPVLivePlayer';
import { DownloadPlayer } from './onDemand/DownloadPlayer';
import { AudioPlayer, PreviewPlayer, ReelPlayer, TestPlayer } from './onDemand/plainPlayers';
import { VODPlayer } from './onDemand/VODPlayer';
import { NPVRPlayer } from './timeShift/NPVRPlayer';
import { RollingBufferTSTVPlayer } from './timeShift/RollingBufferTSTVPlayer';
import { TstvPlayer } from './timeShift/TstvPlayer';

export async function createController(playerType: PlayerType, media: MediaObject): Promise<PlaybackController> {
  if (isDownload(media)) return new DownloadPlayer(playerType, media);
  if (isChannel(media)) return createChannelController(playerType, media);
  switch (media.getType()) {
    case MediaType.Title:
    case MediaType.Sport:
      return createTitleController(playerType, media);
    case MediaType.EmbeddedTrailer:
      // Never from a download: it has the id of its title, which would play in its place.
      return new VODPlayer(playerType);
    case MediaType.Preview:
      return new PreviewPlayer(playerType);
    case MediaType.Reel:
      return new ReelPlayer(playerType);
    case MediaType.Audio:
      return new AudioPlayer(playerType);
    case MediaType.Test:
      return new TestPlayer(playerType);
    case MediaType.LiveEvent:
      return new LiveEventPlayer(playerType);
    case MediaType.Recording:
      return new NPVRPlayer(playerType);
    case MediaType.Event:
      return new (mw.configuration.isAssetBasedTstvEnabled ? TstvPlayer : RollingBufferTSTVPlayer)(playerType);
    default:
      throw Errors.PlayerNotSupportedSource;
  }
}

function createTitleController(playerType: PlayerType, media: MediaObject): PlaybackController {
  // Also where the viewer has no right to stream it any more.
  const download = mw.downloadManager.findDownload(media.id);
  return download?.isPlayable() ? new DownloadPlayer(playerType, download) : new VODPlayer(playerType);
}

function createChannelController(playerType: PlayerType, channel: ChannelObject): PlaybackController {
  if (isTunerAddress(channel.getUrl())) return new DvbPlayer(playerType);
  if (channel.isPPV) return new PPVLivePlayer(playerType);
  return channel.isFast ? new FastChannelPlayer(playerType) : new LiveChannelPlayer(playerType);
}
