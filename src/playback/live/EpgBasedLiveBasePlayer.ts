import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { Log } from '../../core/log';
import type { ChannelObject } from '../../model/media/ChannelObject';
import { getMediaName } from '../../model/media/mediaDescription';
import type { ContentType } from '../../model/media/mediaTypes';
import type { Playable } from '../../model/media/Playable';
import type { PositionReport, StreamAnswer } from '../../platform/nativePlayer';
import type { UrlReport } from '../controller/PlaybackController';
import type { PlaybackLimitations, PlayerRecord } from '../playbackRecords';
import type { BlockStatus, MediaUpdate, PlaybackStopRequest } from '../playerEvents';
import { PlayerEvent } from '../playerEvents';
import type { EpochSeconds } from '../positions';
import { dateToEpoch, epochSeconds, epochToDate } from '../positions';
import { LiveBasePlayer } from './LiveBasePlayer';
import type { LiveEventUpdater, LiveEventUpdaterOptions } from './LiveEventUpdater';
import { LiveEventUpdaterHandler } from './LiveEventUpdaterHandler';

const TAG = 'EpgBasedLiveBasePlayer';

/**
 * Of the last lookup. It is `ahead` when it was for the target of a move, and `overtaken` when the stream has turned
 * out to be in another programme.
 */
type Outcome = 'unknown' | 'found' | 'ahead' | 'overtaken';

/** Follows a channel's guide. Under parental control it shows only what is known to be allowed, programme by programme. */
export abstract class EpgBasedLiveBasePlayer<Kind extends LiveEventUpdater = LiveEventUpdater> extends LiveBasePlayer {
  /** Absent before the start and after the stop. */
  protected eventUpdater: Kind | undefined;
  private eventUpdaterHandler: LiveEventUpdaterHandler<Kind> | undefined;
  private outcome: Outcome = 'unknown';
  /** Lifts the block when the stream has arrived in the programme that it is about. */
  private verdictAhead: BlockStatus | undefined;

  override stop(request: PlaybackStopRequest): Promise<StreamAnswer> {
    Log.info(TAG, 'stop', request.reason);
    this.eventUpdaterHandler?.stop();
    return super.stop(request);
  }

  override onStopped(report: UrlReport): void {
    this.eventUpdaterHandler?.onStopped();
    super.onStopped(report);
  }

  override positionChanged(report: PositionReport): void {
    super.positionChanged(report);
    const { eventUpdater, verdictAhead } = this;
    // A report from before a move would lead the guide, and with it the block, back to the programme that is being left.
    if (!eventUpdater || this.isRewinding() || this.isMoving) return;
    const position = epochSeconds(this.getPosition());
    if (this.outcome === 'unknown' || eventUpdater.isUpdateNeeded(position)) {
      this.hideUnknownProgramme();
      // Forced, because only a verdict lifts this block, and the programme may prove to be the same.
      eventUpdater.triggerUpdate(position, { force: true });
    } else if (verdictAhead) {
      this.verdictAhead = undefined;
      super.changePCStatus(verdictAhead).catch(logBlockFailure);
    }
  }

  override getPlaybackLimitations(): PlaybackLimitations {
    const event = this.eventUpdater?.getCurrentEvent();
    if (!event)
      Log.info(TAG, 'Playback limitations requested before current event was fetched, omitting TSTV options.');
    const { allowRestart = true } = this.getStreamLimitations();
    return {
      ...super.getPlaybackLimitations(),
      allowRestart: allowRestart && (event?.hasTstv ?? false),
      allowGoToLive: this.npltvMode,
    };
  }

  override async changePCStatus(status: BlockStatus): Promise<void> {
    this.verdictAhead = undefined;
    if (this.outcome === 'overtaken') return;
    if (this.outcome === 'ahead' && this.pcBlocked && !status.blocked) this.verdictAhead = status;
    else await super.changePCStatus(status);
  }

  override judgeAgain(): void {
    if (this.outcome === 'unknown') this.hideUnknownProgramme();
    else this.eventUpdater?.judgeAgain();
  }

  /** The first step of a start, after `prepare`. It looks nothing up yet. */
  protected followChannel(channel: ChannelObject, updater: new (options: LiveEventUpdaterOptions) => Kind): void {
    this.eventUpdaterHandler = new LiveEventUpdaterHandler(
      updater,
      this,
      (update) => this.onLookedUp(update),
      (eventUpdater) => {
        this.eventUpdater = eventUpdater;
      },
    );
    this.eventUpdaterHandler.initialize(channel);
    this.hideUnknownProgramme();
  }

  protected override async loadEntitlement(): Promise<Playable | undefined> {
    const { channel } = this;
    if (!channel?.isAvailableByPolicy) {
      throw new MWError(MWErrorType.PlaybackChannelNotAvailable, 'Not available by policy');
    }
    if (!channel.isSubscribed) throw new MWError(MWErrorType.PlaybackEntitlementIssue, 'The channel is not subscribed');
    return channel;
  }

  protected onNewEPGEvent(update?: MediaUpdate): void {
    Log.debug(TAG, 'onNewEPGEvent');
    this.notify(PlayerEvent.MediaUpdate, update);
    void this.onPlaybackLimitationsChanged();
    if (update) this.updatePlayingContent(update.event);
  }

  protected override onRewindingPositionChanged(step: { readonly position: number }): void {
    this.eventUpdaterHandler?.onRewindingPositionChanged(step);
    super.onRewindingPositionChanged(step);
  }

  protected override async switchPlayerMode(contentType: ContentType): Promise<void> {
    if (this.eventUpdater) await super.switchPlayerMode(contentType);
    else Log.error(TAG, 'switchPlayerMode: player not started', contentType);
  }

  protected override async beforeSetParameters(record: PlayerRecord): Promise<void> {
    const isMove = this.movesInNPLTVMode(record) || this.entersNPLTVMode(record);
    const update = isMove ? this.eventUpdater?.getUpdateInProgress() : undefined;
    if (!update) return super.beforeSetParameters(record);
    await update.catch((error: unknown) => Log.info(TAG, 'beforeSetParameters: update failed', error));
    return this.beforeSetParameters(record);
  }

  protected async beforePositionSet(position: EpochSeconds): Promise<void> {
    await this.eventUpdater?.waitForUpdate(position, { scheduledOnPositionChangeRequest: true });
  }

  protected override getYouboraContentId(): string | undefined {
    return this.eventUpdater?.getCurrentEvent()?.id;
  }

  protected override getYouboraContentProgram(): string | undefined {
    const event = this.eventUpdater?.getCurrentEvent();
    return event ? getMediaName(event, { showEpisodeTitle: true }) : super.getYouboraContentProgram();
  }

  private onLookedUp(update: MediaUpdate | undefined): void {
    if (!update) this.outcome = 'unknown';
    else if (update.updatedOnPositionChangeRequest) this.outcome = 'ahead';
    else this.outcome = this.isOvertaken(update) ? 'overtaken' : 'found';

    if (this.outcome !== 'overtaken') this.onNewEPGEvent(update);
    else void this.eventUpdater?.waitForUpdate(epochSeconds(this.getPosition()), { force: true });
  }

  /** A stream runs behind the clock, and may have turned out to be in the programme before. */
  private isOvertaken({ changedPosition }: MediaUpdate): boolean {
    const position = epochSeconds(this.getPosition());
    const hasMoved = position !== 0 && dateToEpoch(epochToDate(position)) !== changedPosition;
    return hasMoved && Boolean(this.eventUpdater?.isUpdateNeeded(position));
  }

  private hideUnknownProgramme(): void {
    const isBlocked = this.eventUpdater?.judgeUnknownProgramme() ?? false;
    if (isBlocked !== this.pcBlocked) this.setPCBlocked(isBlocked).catch(logBlockFailure);
  }
}

function logBlockFailure(error: unknown): void {
  Log.error(TAG, 'setPCBlocked failed', error);
}
