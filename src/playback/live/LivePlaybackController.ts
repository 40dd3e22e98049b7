import type { PlaybackAsset } from '../../backoffice/core/PlaybackSession';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { SECOND_MS } from '../../core/time';
import type { ChannelObject } from '../../model/media/ChannelObject';
import { isChannel } from '../../model/media/guards';
import { ContentType } from '../../model/media/mediaTypes';
import type { PlayerType, StreamAnswer } from '../../platform/nativePlayer';
import type { AdvertisementParameters } from '../ads/advertisementHeaders';
import type { UrlReport } from '../controller/PlaybackController';
import { PlaybackController } from '../controller/PlaybackController';
import { isPreviewView } from '../PlayerViews';
import type { PlayerRecord } from '../playbackRecords';
import type { PlaybackStopRequest } from '../playerEvents';
import type { EpochSeconds } from '../positions';
import { epochSeconds } from '../positions';
import { addRegion } from '../streamAddress';
import { RecentlyWatchedChannelsUpdater } from './RecentlyWatchedChannelsUpdater';

const TAG = 'LivePlaybackController';

/** What all live playback shares. Its positions are seconds since the epoch. */
export abstract class LivePlaybackController extends PlaybackController {
  /** The tune point. */
  protected playbackStartTime: Date | undefined;
  private readonly recentlyWatchedChannelsUpdater = new RecentlyWatchedChannelsUpdater(this);

  constructor(playerType: PlayerType) {
    super(playerType, ContentType.LIVE);
  }

  override get allowInternalRestart(): boolean {
    return false;
  }

  override getPlaybackStartTime(): Date | undefined {
    return this.playbackStartTime ?? super.getPlaybackStartTime();
  }

  override onReady(report: UrlReport): void {
    this.noteWatching();
    super.onReady(report);
  }

  /** A preview that is opened counts from then on. */
  override async switchPlayerView(viewId: number): Promise<StreamAnswer> {
    const wasPreview = isPreviewView(this.getPlayerViewId());
    const answer = await super.switchPlayerView(viewId);
    if (wasPreview) this.noteWatching();
    return answer;
  }

  protected get channel(): ChannelObject | undefined {
    return isChannel(this.currentMedia) ? this.currentMedia : undefined;
  }

  /** Stands in for a report without a position. */
  protected getDefaultPosition(): EpochSeconds {
    return epochSeconds(Math.round(Date.now() / SECOND_MS));
  }

  protected override onStop(request: PlaybackStopRequest, record: PlayerRecord): Promise<StreamAnswer> {
    this.recentlyWatchedChannelsUpdater.abort();
    return super.onStop(request, record);
  }

  protected override onPCBlockedChanged(): void {
    this.scheduleRecentlyWatched();
    super.onPCBlockedChanged();
  }

  protected override getStreamUrl(asset: PlaybackAsset): string {
    return addRegion(asset);
  }

  protected override addAdditionalAdvertisementHeaders(record: AdvertisementParameters): void {
    if (this.adSession?.id) record.session_id = this.adSession.id;
  }

  private noteWatching(): void {
    if (!isPreviewView(this.getPlayerViewId())) void this.setLastPlayedChannelId();
    this.scheduleRecentlyWatched();
  }

  private scheduleRecentlyWatched(): void {
    // A verdict may come after the stop, and nothing would end its timer.
    if (!this.stopRequest && !isPreviewView(this.getPlayerViewId())) this.recentlyWatchedChannelsUpdater.schedule();
  }

  private async setLastPlayedChannelId(): Promise<void> {
    const media = this.currentMedia;
    if (!media) {
      Log.warn(TAG, 'setLastPlayedChannelId: Unable to set last played channel id - current media is missing');
      return;
    }
    // A live event is in no line-up: its id would only displace the channel to come back to.
    if (!isChannel(media)) return;
    Log.debug(TAG, 'setLastPlayedChannelId: Playback is starting - setting last played channel id to', media.id);
    try {
      await mw.catalog.setLastPlayedChannelId(media.id);
    } catch (error) {
      Log.error(TAG, 'setLastPlayedChannelId failed', error);
    }
  }
}
