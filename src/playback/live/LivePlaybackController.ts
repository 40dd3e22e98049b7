import type { PlaybackAsset } from '../../backoffice/core/PlaybackSession';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { isChannel } from '../../model/media/guards';
import { ContentType } from '../../model/media/mediaTypes';
import type { PlayerType, StreamAnswer } from '../../platform/nativePlayer';
import { PlaybackController } from '../controller/PlaybackController';
import { isPreviewView } from '../PlayerViews';
import { PlayerEvent } from '../playerEvents';
import type { EpochSeconds } from '../positions';
import { epochNow, epochSeconds } from '../positions';
import { addRegion } from '../streamAddress';
import { noteRecentlyWatched } from './noteRecentlyWatched';

/** What all live playback shares. Its positions are seconds since the epoch. */
export abstract class LivePlaybackController extends PlaybackController {
  private readonly countWatching = noteRecentlyWatched(this);

  constructor(playerType: PlayerType) {
    super(playerType, ContentType.LIVE);
    this.events.on(PlayerEvent.Ready, () => void this.setLastPlayedChannelId());
  }

  override get allowInternalRestart(): boolean {
    return false;
  }

  /** A preview that is opened counts from then on. */
  override async switchPlayerView(viewId: number): Promise<StreamAnswer> {
    const wasPreview = isPreviewView(this.viewId);
    const answer = await super.switchPlayerView(viewId);
    if (wasPreview) {
      void this.setLastPlayedChannelId();
      this.countWatching();
    }
    return answer;
  }

  override getStreamUrl(asset: PlaybackAsset): string {
    return addRegion(asset);
  }

  /** Stands in for a report without a position. */
  protected getDefaultPosition(): EpochSeconds {
    return epochSeconds(Math.round(epochNow()));
  }

  private async setLastPlayedChannelId(): Promise<void> {
    const { currentMedia: media, viewId } = this;
    // A live event is in no line-up: its id would only displace the channel to come back to.
    if (!isChannel(media) || isPreviewView(viewId)) return;
    try {
      await mw.catalog.setLastPlayedChannelId(media.id);
    } catch (error) {
      Log.error('LivePlaybackController', 'setLastPlayedChannelId failed', error);
    }
  }
}
