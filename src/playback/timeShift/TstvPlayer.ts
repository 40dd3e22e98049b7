import type { PlaybackAsset } from '../../backoffice/core/PlaybackSession';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import type { EventObject } from '../../model/media/EventObject';
import { isContent, isEvent } from '../../model/media/guards';
import type { MediaObject } from '../../model/media/MediaObject';
import { ContentType } from '../../model/media/mediaTypes';
import type { PlayerType, PositionReport, StreamAnswer } from '../../platform/nativePlayer';
import type { UrlReport } from '../controller/PlaybackController';
import { RecentlyWatchedChannelsUpdater } from '../live/RecentlyWatchedChannelsUpdater';
import { BookmarkedPlayer } from '../onDemand/BookmarkedPlayer';
import type { PlaybackLimitations, PlayerRecord, StartPlaybackRequest } from '../playbackRecords';
import type { PlaybackStopRequest } from '../playerEvents';
import { addRegion } from '../streamAddress';
import { getChannelName, getProgrammeName } from './programmeNames';

const TAG = 'TstvPlayer';

/** Plays a programme from its catch-up asset. From its first moments one can go to the end of the one before. */
export class TstvPlayer extends BookmarkedPlayer {
  /** Seconds before the end to which to jump, once a report has told where the end is. */
  private skipToEndOffsetWhenReady: number | undefined;
  private previousEventHasTstv = false;
  private inReverseBingeVisibilityWindow = false;
  private readonly recentlyWatchedChannelsUpdater = new RecentlyWatchedChannelsUpdater(this);

  constructor(playerType: PlayerType) {
    super(playerType, ContentType.TSTV);
  }

  override getPlaybackLimitations(): PlaybackLimitations {
    const limitations = super.getPlaybackLimitations();
    if (!isEvent(this.currentMedia)) return limitations;
    const allowGoToPreviousEvent = this.previousEventHasTstv && isInReverseBingeVisibilityWindow(this.getPosition());
    return { ...limitations, allowGoToLive: true, allowGoToPreviousEvent };
  }

  override restartInternally(): Promise<StreamAnswer> {
    return this.changeParameters({ position: this.recommendedPlaybackOffset });
  }

  override positionChanged(report: PositionReport): void {
    if (isEvent(this.currentMedia) && report.position && this.adReportingRequired) void this.refreshAds();
    if (this.skipToEndOffsetWhenReady !== undefined) {
      if (!this.adSessionInitialized) return;
      const { beginPosition, endPosition } = report;
      const target = Math.max(
        endPosition - this.skipToEndOffsetWhenReady,
        this.recommendedPlaybackOffset,
        beginPosition,
      );
      this.skipToEndOffsetWhenReady = undefined;
      void this.skipAndShow(target);
    }
    super.positionChanged(report);
    const isInWindow = isInReverseBingeVisibilityWindow(this.getPosition());
    if (isInWindow === this.inReverseBingeVisibilityWindow) return;
    this.inReverseBingeVisibilityWindow = isInWindow;
    void this.onPlaybackLimitationsChanged();
  }

  override onReady(report: UrlReport): void {
    this.recentlyWatchedChannelsUpdater.schedule();
    super.onReady(report);
  }

  protected override getStreamUrl(asset: PlaybackAsset): string {
    return addRegion(asset);
  }

  protected override startPlayback(request: StartPlaybackRequest): Promise<StreamAnswer> {
    const { skip: _, ...parameters } = request.playbackParameters;
    const { reverseBingeOffset } = mw.configuration;
    const skipsToEnd = Boolean(parameters.reverseBinge) && reverseBingeOffset > 0;
    this.skipToEndOffsetWhenReady = skipsToEnd ? reverseBingeOffset : undefined;
    const position = parameters.position ?? this.recommendedPlaybackOffset;
    const playbackParameters = { ...parameters, position, hideVideo: skipsToEnd, mute: parameters.mute || skipsToEnd };
    return super.startPlayback({ ...request, playbackParameters });
  }

  protected override setCurrentMedia(media: MediaObject | undefined): void {
    this.previousEventHasTstv = false;
    super.setCurrentMedia(media);
    if (!isEvent(media) || !(mw.configuration.reverseBingeButtonVisibility > 0)) return;
    this.checkPreviousEvent(media).catch((error: unknown) => Log.error(TAG, 'Failed to get previous event:', error));
  }

  protected override onStop(request: PlaybackStopRequest, record: PlayerRecord): Promise<StreamAnswer> {
    this.recentlyWatchedChannelsUpdater.abort();
    return super.onStop(request, record);
  }

  protected override onPCBlockedChanged(): void {
    if (!this.stopRequest) this.recentlyWatchedChannelsUpdater.schedule();
    super.onPCBlockedChanged();
  }

  protected override onAdSessionSettled(): void {
    if (this.skipToEndOffsetWhenReady !== undefined && this.skipOnAdSessionInitialized !== undefined) {
      this.skipOnAdSessionInitialized = undefined;
      // It was started paused for the jump to the bookmark, and a paused stream makes no reports.
      this.setParameters({ playerType: this.playerType, playRate: 1 }).catch(logSkipFailure);
    }
    super.onAdSessionSettled();
  }

  protected override getYouboraContentTitle(): string | undefined {
    return isEvent(this.currentMedia) ? getChannelName(this.currentMedia) : super.getYouboraContentTitle();
  }

  protected override getYouboraContentProgram(): string | undefined {
    return isEvent(this.currentMedia) ? getProgrammeName(this.currentMedia) : super.getYouboraContentProgram();
  }

  private get recommendedPlaybackOffset(): number {
    return isContent(this.playable) ? this.playable.recommendedPlaybackOffset : 0;
  }

  private async refreshAds(): Promise<void> {
    if ((await this.adSession?.info.refreshVMAPIfNeeded()) && !this.stopRequest)
      await this.onPlaybackLimitationsChanged();
  }

  /** The position is a stream position. A parental block and the viewer's mute outlast the showing. */
  private async skipAndShow(position: number): Promise<void> {
    const { playerType } = this;
    await this.setParameters({ playerType, position }).catch(logSkipFailure);
    await this.setParameters({ playerType, hideVideo: false, mute: false }).catch(logSkipFailure);
  }

  private async checkPreviousEvent(event: EventObject): Promise<void> {
    const previous = await mw.catalog.getPreviousEvent(event);
    if (event !== this.currentMedia || this.stopRequest) return;
    this.previousEventHasTstv = previous.hasTstv;
    if (this.playbackLimitationsSet) await this.onPlaybackLimitationsChanged();
  }
}

function isInReverseBingeVisibilityWindow(position: number): boolean {
  return position >= 0 && position < mw.configuration.reverseBingeButtonVisibility;
}

function logSkipFailure(error: unknown): void {
  Log.error(TAG, 'Could not skip to the end', error);
}
