import type { PlaybackAsset } from '../../backoffice/core/PlaybackSession';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { SECOND_MS } from '../../core/time';
import type { ChannelObject } from '../../model/media/ChannelObject';
import { isChannel } from '../../model/media/guards';
import { ContentType } from '../../model/media/mediaTypes';
import { isPCDisabled } from '../../model/parental/PCPolicy';
import type { PlayerType, StreamAnswer } from '../../platform/nativePlayer';
import type { AdvertisementParameters } from '../ads/advertisementHeaders';
import type { UrlReport } from '../controller/PlaybackController';
import { PlaybackController } from '../controller/PlaybackController';
import { isPreviewView } from '../PlayerViews';
import type { PlayerRecord, StartPlaybackRequest } from '../playbackRecords';
import type { BlockStatus, PlaybackStopRequest } from '../playerEvents';
import { PlayerEvent } from '../playerEvents';
import type { EpochSeconds } from '../positions';
import { epochSeconds } from '../positions';
import { addRegion } from '../streamAddress';
import type { PCManager } from './LiveEventUpdater';
import { RecentlyWatchedChannelsUpdater } from './RecentlyWatchedChannelsUpdater';

const TAG = 'LivePlaybackController';

/** What all live playback shares. Its positions are seconds since the epoch. */
export abstract class LivePlaybackController extends PlaybackController implements PCManager {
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

  /** The listeners hear of the verdict even when the native player has refused it. */
  async changePCStatus(status: BlockStatus): Promise<void> {
    try {
      await this.setPCBlocked(status.blocked);
    } finally {
      this.notify(PlayerEvent.BlockedByParentalControl, status);
    }
  }

  protected get channel(): ChannelObject | undefined {
    return isChannel(this.currentMedia) ? this.currentMedia : undefined;
  }

  /** Stands in for a report without a position. */
  protected getDefaultPosition(): EpochSeconds {
    return epochSeconds(Math.round(Date.now() / SECOND_MS));
  }

  /** Under parental control the stream stays hidden, unless a verdict has come before its start. */
  protected override startPlayback(request: StartPlaybackRequest): Promise<StreamAnswer> {
    const hideVideo = !isPCDisabled();
    const mute = request.playbackParameters.mute || hideVideo;
    const playbackParameters = { ...request.playbackParameters, hideVideo, mute };
    return super.startPlayback({ ...request, playbackParameters });
  }

  protected override onStop(request: PlaybackStopRequest, record: PlayerRecord): Promise<StreamAnswer> {
    this.recentlyWatchedChannelsUpdater.abort();
    return super.onStop(request, record);
  }

  protected override onPCBlockedChanged(): void {
    this.scheduleRecentlyWatched();
    super.onPCBlockedChanged();
  }

  protected override notifyVideoHidden(): void {
    super.notifyVideoHidden();
    if (!this.pcBlocked) this.notify(PlayerEvent.BlockedByParentalControl, { blocked: false, channel: this.channel });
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
