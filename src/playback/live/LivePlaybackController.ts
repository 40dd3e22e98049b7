import type { PlaybackAsset } from '../../backoffice/core/playback/PlaybackSession';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { isChannel } from '../../model/media/guards';
import { ContentType } from '../../model/media/mediaTypes';
import type { PlayerType, PositionReport, StreamAnswer } from '../../platform/nativePlayer';
import { PlaybackController } from '../controller/PlaybackController';
import { isPreviewView } from '../PlayerViews';
import { PlayerEvent } from '../playerEvents';
import type { EpochSeconds } from '../positions';
import { epochNow, epochSeconds } from '../positions';
import { addRegion } from '../streamAddress';
import { noteRecentlyWatched } from './noteRecentlyWatched';

/** Waiting for data adds up to less. Beyond it the device has slept, or a call has held the picture. */
const MOST_LOST_S = 30;

const getDelayS = ({ endPosition, position }: PositionReport) => Math.max(0, endPosition - position);

/** What all live playback shares. Its positions are seconds since the epoch. */
export abstract class LivePlaybackController extends PlaybackController {
  private readonly countWatching = noteRecentlyWatched(this);
  /** Behind the end of the window, which on some devices lies ahead of what can be played. */
  private leastDelayS = Infinity;

  constructor(playerType: PlayerType) {
    super(playerType, ContentType.LIVE);
    this.events.on(PlayerEvent.Ready, () => void this.setLastPlayedChannelId());
  }

  override get allowInternalRestart(): boolean {
    return false;
  }

  override positionChanged(report: PositionReport): void {
    super.positionChanged(report);
    this.leastDelayS = Math.min(this.leastDelayS, getDelayS(report));
    const isLate = this.getLagS(report) > MOST_LOST_S;
    if (isLate && this.contentType === ContentType.LIVE && this.timeline.stored.playRate !== 0) this.onLate(report);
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

  /** The viewer has no way back to live, where nothing can be paused. */
  protected onLate({ endPosition: position }: PositionReport): void {
    void this.stream.amend({ position });
  }

  /** Behind the latest moment that could be played. */
  protected getLagS(report: PositionReport): number {
    return getDelayS(report) - this.leastDelayS;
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
