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
import type { MediaUpdate, PlaybackStopRequest } from '../playerEvents';
import { PlayerEvent } from '../playerEvents';
import type { EpochSeconds } from '../positions';
import { dateToEpoch, epochSeconds, epochToDate } from '../positions';
import { LiveBasePlayer } from './LiveBasePlayer';
import type { LiveEventUpdater, NewEventListener } from './LiveEventUpdater';
import { ProgrammeGate } from './ProgrammeGate';

const TAG = 'EpgBasedLiveBasePlayer';

/** Follows a channel's guide. Under parental control it shows only what is known to be allowed, programme by programme. */
export abstract class EpgBasedLiveBasePlayer<Kind extends LiveEventUpdater = LiveEventUpdater> extends LiveBasePlayer {
  /** Absent before the start and after the stop. */
  protected eventUpdater: Kind | undefined;
  private gate: ProgrammeGate | undefined;

  override stop(request: PlaybackStopRequest): Promise<StreamAnswer> {
    Log.info(TAG, 'stop', request.reason);
    this.stopFollowing();
    return super.stop(request);
  }

  override onStopped(report: UrlReport): void {
    this.stopFollowing();
    super.onStopped(report);
  }

  override positionChanged(report: PositionReport): void {
    super.positionChanged(report);
    const { eventUpdater, gate } = this;
    // A report from before a move would lead the guide, and with it the block, back to the programme that is being left.
    if (!eventUpdater || !gate || this.isRewinding() || this.isMoving) return;
    const position = epochSeconds(this.getPosition());
    if (gate.isUndecided || eventUpdater.isUpdateNeeded(position)) {
      gate.awaitProgramme();
      // Forced, because only a verdict lifts this block, and the programme may prove to be the same.
      eventUpdater.triggerUpdate(position, { force: true });
    } else {
      gate.arrive();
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

  override judgeAgain(): void {
    this.gate?.judgeAgain();
  }

  /** The first step of a start, after `prepare`. It looks nothing up yet. */
  protected followChannel(
    channel: ChannelObject,
    updater: new (channel: ChannelObject, onNewEvent: NewEventListener) => Kind,
  ): Kind {
    this.gate = new ProgrammeGate(this, channel);
    this.gate.awaitProgramme();
    this.eventUpdater = new updater(channel, (update) => this.onLookedUp(update));
    return this.eventUpdater;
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
    this.eventUpdater?.triggerUpdate(epochSeconds(step.position), { scheduledOnPositionChangeRequest: true });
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
    const isAhead = update?.updatedOnPositionChangeRequest;
    if (update && !isAhead && this.isOvertaken(update)) {
      void this.eventUpdater?.waitForUpdate(epochSeconds(this.getPosition()), { force: true });
      return;
    }
    this.gate?.judge(update?.event, isAhead);
    this.onNewEPGEvent(update);
  }

  /** A stream runs behind the clock, and may have turned out to be in the programme before. */
  private isOvertaken({ changedPosition }: MediaUpdate): boolean {
    const position = epochSeconds(this.getPosition());
    const hasMoved = position !== 0 && dateToEpoch(epochToDate(position)) !== changedPosition;
    return hasMoved && Boolean(this.eventUpdater?.isUpdateNeeded(position));
  }

  private stopFollowing(): void {
    this.eventUpdater?.release();
    this.eventUpdater = this.gate = undefined;
  }
}
