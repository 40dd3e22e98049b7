import type { PlaybackAsset } from '../../backoffice/core/playback/PlaybackSession';
import type { AdvertisementParameters } from '../ads/advertisementHeaders';
import type { PlaybackLimitations, PlayerRecord, StartParameters } from '../playbackRecords';
import { LiveChannelPlayer } from './LiveChannelPlayer';

/** The device's own tuner receives it. */
export function isTunerAddress(url: string): boolean {
  return /^dvb[ct]:\/\//i.test(url);
}

/** A channel as it is broadcast: it can't be wound back, and no ad server hears of it. */
export class DvbPlayer extends LiveChannelPlayer {
  /** A tuner without a signal may be replaced by a stream, which differs from region to region. */
  override getStreamUrl(asset: PlaybackAsset): string {
    return isTunerAddress(asset.url) ? asset.url : super.getStreamUrl(asset);
  }

  override getAdvertisementFields(): AdvertisementParameters | undefined {
    return undefined;
  }

  /** The sound of a tuner has a switch of its own, which `Output` keeps in step with the picture. */
  override convertParameters(change: StartParameters): PlayerRecord {
    return { ...super.convertParameters(change), dvbMute: false };
  }

  protected override getStreamLimitations(): PlaybackLimitations {
    return { ...super.getStreamLimitations(), allowPause: false, allowSkipBackward: false, allowRewind: false };
  }

  protected override entersNPLTVMode(): boolean {
    return false;
  }
}
