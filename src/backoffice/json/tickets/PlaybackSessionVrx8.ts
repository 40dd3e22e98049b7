import { MWError } from '../../../core/errors';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { SECOND_MS } from '../../../core/time';
import { startTimer } from '../../../core/timers';
import { isMobile, isSmartTV, isWeb } from '../../../platform/flags';
import type { PlaybackOperations, PlaybackSessionData, TicketSubject } from '../../core/adapter/PlaybackOperations';
import { PlaybackSession } from '../../core/PlaybackSession';
import type { SessionTerminationReason } from '../../core/playbackSessionEvents';
import { PlaybackSessionEvent } from '../../core/playbackSessionEvents';

const TAG = 'PlaybackSessionVrx8';

const canDeviceTravel = isMobile || (isWeb && !isSmartTV);

/** A ticket in use: kept alive, watched for its expiry, and handed back at the end. */
export class PlaybackSessionVrx8 extends PlaybackSession {
  private readonly subject: TicketSubject;
  private readonly intervals: ReturnType<typeof setInterval>[] = [];
  private cancelRenewal: (() => void) | undefined;
  private termination: Promise<void> | undefined;

  constructor(
    private readonly adapter: PlaybackOperations,
    id: string,
    { id: assetId, assets }: PlaybackSessionData,
  ) {
    super(id, assets);
    this.subject = { assetId };
  }

  start({ offline = false }): void {
    const { playbackSessionKeepAliveInterval, playbackSessionGeoLocationCheckInterval } = mw.configuration;
    if (!offline) this.repeat(playbackSessionKeepAliveInterval, () => this.keepAlive());
    if (canDeviceTravel) this.repeat(playbackSessionGeoLocationCheckInterval, () => this.checkLocation());
    this.refresh();
  }

  override refresh(): void {
    this.cancelRenewal?.();
    const { ticketExpiration } = this.getCurrentAsset();
    // A renewal that was under way may finish after the end.
    if (!ticketExpiration || this.termination) return;
    const askForRenewal = () => this.notify(PlaybackSessionEvent.DRMNeedsRenewal);
    this.cancelRenewal = startTimer(ticketExpiration - Date.now(), askForRenewal);
  }

  override terminate(reason: SessionTerminationReason): Promise<void> {
    for (const interval of this.intervals.splice(0)) clearInterval(interval);
    this.cancelRenewal?.();
    this.termination ??= this.adapter
      .deletePlaybackSession(this, { ...this.subject, reason })
      .finally(() => super.terminate(reason));
    return this.termination;
  }

  /** 0 seconds switch it off. */
  private repeat(seconds: number, tick: () => void): void {
    if (seconds > 0) this.intervals.push(setInterval(tick, seconds * SECOND_MS));
  }

  private keepAlive(): void {
    this.adapter.keepAlivePlaybackSession(this, this.subject).catch((error) => {
      Log.error(TAG, 'KeepAlive request failed with error', error);
    });
  }

  private checkLocation(): void {
    this.adapter.geoLocationPlaybackCheck(this.subject).catch((error) => {
      Log.debug(TAG, 'Active session is not allowed in current GeoLocation');
      this.notify(PlaybackSessionEvent.SessionError, MWError.fromUnknown(error));
    });
  }
}
