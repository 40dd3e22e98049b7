import type { PlaybackAsset } from '../../backoffice/core/PlaybackSession';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { Log } from '../../core/log';
import { SECOND_MS } from '../../core/time';
import type { ChannelObject } from '../../model/media/ChannelObject';
import type { MediaObject } from '../../model/media/MediaObject';
import { ContentType } from '../../model/media/mediaTypes';
import type { Playable } from '../../model/media/Playable';
import { isPCDisabled } from '../../model/parental/PCPolicy';
import type { PlayerType, PositionReport, StreamAnswer } from '../../platform/nativePlayer';
import { PlaybackController } from '../controller/PlaybackController';
import type { StartParameters } from '../playbackRecords';
import type { BlockStatus, MediaUpdate, PlaybackStopRequest } from '../playerEvents';
import { PlayerEvent } from '../playerEvents';
import type { EpochSeconds } from '../positions';
import { dateToEpoch, epochSeconds, epochToDate } from '../positions';
import { addRegion } from '../streamAddress';
import { LiveEventUpdater } from './LiveEventUpdater';

/** Under parental control it shows only what is known to be allowed, programme by programme. */
export class LiveChannelPlayer extends PlaybackController {
  private readonly eventUpdater: LiveEventUpdater;
  private position: EpochSeconds | undefined;
  /** Of the last lookup. It is overtaken when the stream has turned out to be in another programme. */
  private outcome: 'unknown' | 'found' | 'overtaken' = 'unknown';

  constructor(
    playerType: PlayerType,
    private readonly media: ChannelObject,
  ) {
    super(playerType, ContentType.LIVE);
    this.eventUpdater = new LiveEventUpdater({
      channel: media,
      pcManager: { changePCStatus: async (status) => this.changePCStatus(status) },
      onNewEPGEvent: (update) => this.onNewEPGEvent(update),
    });
  }

  override get allowInternalRestart(): boolean {
    return false;
  }

  override initialize(viewId: number, media: MediaObject | undefined, parameters: StartParameters) {
    this.block(this.isUnknownBlocked());
    // Side by side with the ticket, so that the verdict is there before the picture.
    this.eventUpdater.triggerUpdate(dateToEpoch(new Date()));
    return super.initialize(viewId, media, parameters);
  }

  override stop(request: PlaybackStopRequest): Promise<StreamAnswer> {
    this.eventUpdater.release();
    return super.stop(request);
  }

  override positionChanged(report: PositionReport): void {
    this.position = epochSeconds(report.position || Math.round(Date.now() / SECOND_MS));
    if (this.outcome === 'unknown' || this.eventUpdater.isUpdateNeeded(this.position)) {
      this.block(this.isUnknownBlocked());
      // Forced, because only a verdict lifts this block, and the programme may prove to be the same.
      this.eventUpdater.triggerUpdate(this.position, { force: true });
    }
    super.positionChanged({ ...report, position: this.position });
  }

  protected override async loadEntitlement(): Promise<Playable | undefined> {
    const { isAvailableByPolicy, isSubscribed } = this.media;
    if (!isAvailableByPolicy) throw new MWError(MWErrorType.PlaybackChannelNotAvailable, 'Not available by policy');
    if (!isSubscribed) throw new MWError(MWErrorType.PlaybackEntitlementIssue, 'The channel is not subscribed');
    return this.media;
  }

  protected override getStreamUrl(asset: PlaybackAsset): string {
    return addRegion(asset);
  }

  private onNewEPGEvent(update: MediaUpdate | undefined): void {
    // A stream runs behind the clock, and may have turned out to be in the programme before.
    const { position } = this;
    const hasMoved = update && position && dateToEpoch(epochToDate(position)) !== update.changedPosition;
    if (hasMoved && this.eventUpdater.isUpdateNeeded(position)) {
      this.outcome = 'overtaken';
      void this.eventUpdater.waitForUpdate(position, { force: true });
      return;
    }
    this.outcome = update ? 'found' : 'unknown';
    this.notify(PlayerEvent.MediaUpdate, update);
  }

  private changePCStatus(status: BlockStatus): void {
    if (this.outcome === 'overtaken') return;
    // After a failed lookup the updater judges the programme that has ended, which says nothing about this one.
    const verdict: BlockStatus =
      this.outcome === 'found'
        ? { ...status, blocked: status.blocked || this.media.isBlocked() }
        : { channel: this.media, blocked: this.isUnknownBlocked() };
    this.block(verdict.blocked);
    this.notify(PlayerEvent.BlockedByParentalControl, verdict);
  }

  private isUnknownBlocked(): boolean {
    return this.media.isBlocked() || !isPCDisabled();
  }

  private block(isBlocked: boolean): void {
    this.setPCBlocked(isBlocked).catch((error: unknown) =>
      Log.error('LiveChannelPlayer', 'setPCBlocked failed', error),
    );
  }
}
