import type { PlaybackAsset } from '../../backoffice/core/PlaybackSession';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { Log } from '../../core/log';
import { SECOND_MS } from '../../core/time';
import type { ChannelObject } from '../../model/media/ChannelObject';
import type { EventObject } from '../../model/media/EventObject';
import type { MediaObject } from '../../model/media/MediaObject';
import { ContentType } from '../../model/media/mediaTypes';
import type { Playable } from '../../model/media/Playable';
import { isPCDisabled } from '../../model/parental/PCPolicy';
import type { PlayerType, PositionReport, StreamAnswer } from '../../platform/nativePlayer';
import { PlaybackController } from '../controller/PlaybackController';
import type { StartParameters } from '../playbackRecords';
import type { PlaybackStopRequest } from '../playerEvents';
import { PlayerEvent } from '../playerEvents';
import { addRegion } from '../streamAddress';
import { LiveEventUpdater } from './LiveEventUpdater';

/** Under parental control it shows only what is known to be allowed, programme by programme. */
export class LiveChannelPlayer extends PlaybackController {
  private readonly eventUpdater: LiveEventUpdater;
  private position: number | undefined;

  constructor(
    playerType: PlayerType,
    private readonly media: ChannelObject,
  ) {
    super(playerType, ContentType.LIVE);
    this.eventUpdater = new LiveEventUpdater(media, (event, at) => this.onNewEPGEvent(event, at));
  }

  override get allowInternalRestart(): boolean {
    return false;
  }

  override initialize(viewId: number, media: MediaObject | undefined, parameters: StartParameters) {
    this.block(this.isBlocked(undefined));
    // Side by side with the ticket, so that the verdict is there before the picture.
    this.eventUpdater.triggerUpdate(Date.now() / SECOND_MS);
    return super.initialize(viewId, media, parameters);
  }

  override stop(request: PlaybackStopRequest): Promise<StreamAnswer> {
    this.eventUpdater.release();
    return super.stop(request);
  }

  override positionChanged(report: PositionReport): void {
    this.position = report.position || Math.round(Date.now() / SECOND_MS);
    if (this.eventUpdater.isUpdateNeeded(this.position)) {
      this.block(this.isBlocked(undefined));
      this.eventUpdater.triggerUpdate(this.position);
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

  private onNewEPGEvent(event: EventObject | undefined, changedPosition: number): void {
    // A stream runs behind the clock, and may have turned out to be in the programme before.
    const { position = changedPosition } = this;
    if (event && position !== changedPosition && this.eventUpdater.isUpdateNeeded(position)) {
      this.eventUpdater.triggerUpdate(position);
      return;
    }
    const blocked = this.isBlocked(event);
    this.block(blocked);
    this.notify(PlayerEvent.MediaUpdate, event && { event, changedPosition });
    this.notify(PlayerEvent.BlockedByParentalControl, { blocked, event, channel: this.media });
  }

  private isBlocked(event: EventObject | undefined): boolean {
    return this.media.isBlocked() || (event ? event.isBlocked() : !isPCDisabled());
  }

  private block(isBlocked: boolean): void {
    this.setPCBlocked(isBlocked).catch((error: unknown) =>
      Log.error('LiveChannelPlayer', 'setPCBlocked failed', error),
    );
  }
}
