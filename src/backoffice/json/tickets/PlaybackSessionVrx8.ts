/*
 * Keeps a playback ticket usable while its media plays. Starting a session sets up repeated
 * keep-alives and location checks, as far as the settings and the device call for them, and a
 * timer for the ticket's expiry. The session doesn't fetch a new ticket itself: it notifies its
 * listeners, and refresh must be called once the asset has its new expiry. Ending stops all timers
 * before the stream is handed back.
 */
import { isErrorOfType, MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { Log } from '../../../core/log';
import { startSpreadInterval } from '../../../core/startSpreadInterval';
import { SECOND_MS } from '../../../core/time';
import { startTimer } from '../../../core/timers';
import { isMobile, isSmartTV, isWeb } from '../../../platform/flags';
import { adapterContext } from '../../core/AdapterContext';
import { boProxy } from '../../core/boProxy';
import type { PlaybackSessionData } from '../../core/playback/PlaybackSession';
import { PlaybackSession } from '../../core/playback/PlaybackSession';
import type { SessionTerminationReason } from '../../core/playback/playbackSessionEvents';
import { PlaybackSessionEvent } from '../../core/playback/playbackSessionEvents';
import type { PlaybackOperations } from './PlaybackOperations';

const TAG = 'PlaybackSessionVrx8';

/**
 * Location checks are limited to mobile devices and to browsers that don't run on a television.
 */
const canDeviceTravel = isMobile || (isWeb && !isSmartTV);

/** A ticket in use: kept alive, watched for its expiry, and handed back at the end. */
export class PlaybackSessionVrx8 extends PlaybackSession {
  /** The id of the media; empty after the end. */
  assetId: string;
  /**
   * Stops the repeated tasks. The renewal timer is kept apart because each refresh replaces it.
   */
  private readonly cleanups: (() => void)[] = [];
  private cancelRenewal: (() => void) | undefined;
  /**
   * Set by the first terminate and never reset, so it also marks the session as ended.
   */
  private termination: Promise<void> | undefined;

  constructor(
    private readonly adapter: PlaybackOperations,
    id: string,
    { id: assetId, assets }: PlaybackSessionData,
  ) {
    super(id, assets);
    this.assetId = assetId;
  }

  start({ offline = false }): void {
    const keepAliveSeconds = adapterContext.settings.playbackSessionKeepAliveInterval;
    if (!offline && keepAliveSeconds > 0) {
      Log.debug(TAG, 'Starting to send keep alives every', keepAliveSeconds, 'seconds');
      this.cleanups.push(startSpreadInterval(() => this.keepAlive(), keepAliveSeconds * SECOND_MS));
    }
    // An offline session skips just the keep-alives; location checks and the expiry timer apply to
    // it as well.
    const locationSeconds = adapterContext.settings.playbackSessionGeoLocationCheckInterval;
    if (canDeviceTravel && locationSeconds > 0) {
      Log.debug(TAG, 'Starting GeoLocation checks every', locationSeconds, 'seconds');
      this.cleanups.push(startSpreadInterval(() => this.checkLocation(), locationSeconds * SECOND_MS));
    }
    this.refresh();
  }

  /**
   * Must be called again whenever the asset's expiry changes. The old timer is cancelled first, so
   * at most one is pending, and none remains for a ticket without expiry.
   */
  override refresh(): void {
    this.cancelRenewal?.();
    const { ticketExpiration } = this.getCurrentAsset();
    // A renewal that was under way may finish after the end.
    if (!ticketExpiration || this.termination) return;
    Log.debug(TAG, 'ticket will expire:', new Date(ticketExpiration));
    this.cancelRenewal = startTimer(ticketExpiration - Date.now(), () => {
      Log.debug(TAG, 'notifyDrmNeedsRenewal');
      this.notify(PlaybackSessionEvent.DRMNeedsRenewal);
    });
  }

  /**
   * Later calls get the promise of the first, and their reason is ignored, so one DELETE is sent
   * however often a session is ended.
   */
  override terminate(reason: SessionTerminationReason): Promise<void> {
    for (const cleanup of this.cleanups.splice(0)) cleanup();
    this.cancelRenewal?.();
    // The asset id is cleared after the request has settled, because the request needs it. With
    // finally, the base class ends the session even if the request fails, and the caller still
    // sees that failure.
    this.termination ??= this.adapter.deletePlaybackSession(this, { assetId: this.assetId, reason }).finally(() => {
      this.assetId = '';
      return super.terminate(reason);
    });
    return this.termination;
  }

  private keepAlive(): void {
    // A failure is reported and nothing more: the interval goes on, and the next keep-alive gets
    // its chance.
    this.adapter.keepAlivePlaybackSession(this, { assetId: this.assetId }).catch((error) => {
      Log.error(TAG, 'KeepAlive request failed with error', error);
      boProxy.reporter.handleKeepAliveError();
    });
  }

  private checkLocation(): void {
    this.adapter.geoLocationPlaybackCheck({ assetId: this.assetId }).catch((error) => {
      // No refusal, which has a type of its own: the next check decides.
      if (isErrorOfType(error, MWErrorType.PlaybackSessionError)) {
        Log.warn(TAG, 'The location could not be checked', error);
        return;
      }
      Log.debug(TAG, 'Active session is not allowed in current GeoLocation');
      this.notify(PlaybackSessionEvent.SessionError, MWError.fromUnknown(error));
    });
  }
}
