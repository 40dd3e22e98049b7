import { isErrorOfType, MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { Log } from '../../core/log';
import type { EventObject } from '../../model/media/EventObject';
import { isChannel } from '../../model/media/guards';
import type { MediaObject } from '../../model/media/MediaObject';
import { PlaybackStopReason } from '../../model/media/mediaTypes';
import type { Playable } from '../../model/media/Playable';
import type { PlayerType, PositionReport, StreamAnswer } from '../../platform/nativePlayer';
import { NO_STREAM } from '../../platform/nativePlayer';
import type { ContentNames } from '../controller/Description';
import type { PlaybackLimitations, PlayerRecord, StartParameters, StartPlaybackRequest } from '../playbackRecords';
import type { MediaUpdate, PlaybackStopRequest } from '../playerEvents';
import { PlayerEvent } from '../playerEvents';
import { epochNow, epochSeconds, epochToDate } from '../positions';
import { LivePlaybackController } from './LivePlaybackController';
import { PPVLiveEventUpdater } from './PPVLiveEventUpdater';
import { ProgrammeGate } from './ProgrammeGate';

const TAG = 'PPVLivePlayer';

/** Plays a pay-per-view channel while its event is free or bought, and otherwise watches the guide for one that is. */
export class PPVLivePlayer extends LivePlaybackController {
  private eventUpdater: PPVLiveEventUpdater | undefined;
  private gate: ProgrammeGate | undefined;
  private playbackStarted = false;

  constructor(playerType: PlayerType) {
    super(playerType);
    this.events.on(PlayerEvent.Ready, () => {
      this.playbackStartTime = epochToDate(epochNow());
    });
  }

  /** An event that has not been bought is no error: the screen offers it. */
  override async initialize(viewId: number, media: MediaObject | undefined, parameters: StartParameters) {
    try {
      return await super.initialize(viewId, media, parameters);
    } catch (error) {
      if (!isErrorOfType(error, MWErrorType.PlaybackPPVEventNotEntitled)) throw error;
      Log.warn(TAG, 'loadEntitlement:', error);
      return { streamId: NO_STREAM };
    }
  }

  override stop(request: PlaybackStopRequest): Promise<StreamAnswer> {
    this.leaveGuide();
    return this.internalStop(request);
  }

  override positionChanged(report: PositionReport): void {
    const position = epochSeconds(report.position || this.getDefaultPosition());
    super.positionChanged({ ...report, position });
    if (this.eventUpdater && !this.isRewinding()) this.gate?.follow(position, this.eventUpdater);
  }

  override judgeAgain(): void {
    this.gate?.judgeAgain();
  }

  override getPlaybackLimitations(): PlaybackLimitations {
    return {
      allowRestart: false,
      allowPause: false,
      allowSkipBackward: false,
      allowRewind: false,
      visualSeekSupported: this.position.isVisualSeekSupported,
    };
  }

  override convertParameters(change: StartParameters): PlayerRecord {
    const { position: _position, skip: _skip, ...record } = super.convertParameters(change);
    return record;
  }

  override getContentNames(): ContentNames {
    return { contentId: this.eventUpdater?.getCurrentEvent()?.id };
  }

  protected override async loadEntitlement(channel: MediaObject): Promise<Playable> {
    if (!isChannel(channel)) throw new MWError(MWErrorType.InvalidParameter, 'loadEntitlement: Channel not set');
    this.leaveGuide();
    const gate = new ProgrammeGate(this.output, channel);
    const updater = new PPVLiveEventUpdater(channel, (update) => {
      gate.judge(update?.event);
      this.onNewEPGEvent(update);
    });
    this.gate = gate;
    this.eventUpdater = updater;
    await updater.waitForUpdate(epochNow());

    const event = updater.getCurrentEvent();
    if (event && !event.isPPV) {
      Log.debug(TAG, 'loadEntitlement: event is not PPV use as Playable channel');
      return channel;
    }
    const playable = event?.getPlayable();
    if (playable) return playable;
    throw new MWError(MWErrorType.PlaybackPPVEventNotEntitled, 'customer do not have entitlement to play PPV event');
  }

  protected override async startPlayback(request: StartPlaybackRequest): Promise<StreamAnswer> {
    this.playbackStarted = true;
    try {
      return await super.startPlayback(request);
    } finally {
      const event = this.eventUpdater?.getCurrentEvent();
      if (event) this.description.update(event);
    }
  }

  protected override stopForSessionError(request: PlaybackStopRequest): Promise<unknown> {
    return this.internalStop(request);
  }

  private onNewEPGEvent(update: MediaUpdate | undefined): void {
    const event = update?.event;
    const blocked = !isPlaybackAllowed(event);
    this.notify(PlayerEvent.MediaUpdate, update);
    const channel = isChannel(this.currentMedia) ? this.currentMedia : undefined;
    this.notify(PlayerEvent.BlockedByPayPerView, { blocked, event, channel });
    if (event && !blocked) this.onEventAllowed(event);
    else this.onEventBlocked();
  }

  private onEventBlocked(): void {
    if (this.playbackStarted) {
      Log.info(TAG, 'onNewEPGEvent: user lost entitlement to PPV event: stop playback');
      this.internalStop({ reason: PlaybackStopReason.PayPerViewEntitlement }).catch((error: unknown) =>
        Log.warn(TAG, 'Error stopping playback', error),
      );
    }
    this.eventUpdater?.startTrackEventChange();
  }

  private onEventAllowed(event: EventObject): void {
    this.eventUpdater?.stopTrackEventChange();
    if (!this.initialized) return;
    if (!this.playbackStarted) {
      Log.info(TAG, 'onNewEPGEvent: PlaybackRestartIsNeeded');
      this.notify(PlayerEvent.PlaybackRestartIsNeeded);
    }
    this.description.update(event);
  }

  /** Ends the stream, and goes on following the guide. */
  private internalStop(request: PlaybackStopRequest): Promise<StreamAnswer> {
    Log.info(TAG, 'internalStop', request.reason);
    this.playbackStarted = false;
    this.playbackStartTime = undefined;
    return super.stop(request);
  }

  private leaveGuide(): void {
    this.eventUpdater?.release();
    this.eventUpdater = this.gate = undefined;
  }
}

function isPlaybackAllowed(event: EventObject | undefined): boolean {
  return event !== undefined && !event.isUnbought;
}
