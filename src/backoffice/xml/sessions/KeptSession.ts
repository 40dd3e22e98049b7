/*
 * Adds a heartbeat to a playback session and sees that it is ended only once. The constructor
 * starts a timer, each tick of which has the office report the progress to the back office;
 * `terminate` stops the timer and hands the ending to the office. When a heartbeat fails because
 * the session is over, the session terminates itself and, where the viewer must know, tells its
 * listeners. `termination` links both paths: once it is set, an ending is under way.
 */
import { isErrorOfType } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { Log } from '../../../core/log';
import { doNothing } from '../../../core/stableDefaults';
import { startSpreadInterval } from '../../../core/startSpreadInterval';
import { SECOND_MS } from '../../../core/time';
import { adapterContext } from '../../core/AdapterContext';
import { boProxy } from '../../core/boProxy';
import type { PlaybackAsset } from '../../core/playback/PlaybackSession';
import { PlaybackSession } from '../../core/playback/PlaybackSession';
import type { PlaybackParametersProvider } from '../../core/playback/PlaybackSessionManager';
import { PlaybackSessionEvent, SessionTerminationReason } from '../../core/playback/playbackSessionEvents';
import type { KeepAliveFields } from '../protocol/sessions';

const TAG = 'KeptSession';

/** Where the session was opened. */
export interface SessionOffice {
  /**
   * Rejects when the session can't be kept; the type of the error decides whether it goes on.
   */
  keepAlive(session: KeptSession): Promise<void>;
  /** Never rejects. */
  end(session: KeptSession, reason: SessionTerminationReason): Promise<void>;
}

/** One that the back office ends unless it hears of it now and then. */
export class KeptSession extends PlaybackSession {
  /**
   * Remains a no-op where no timer runs, so `terminate` can call it regardless.
   */
  private readonly stopKeeping = doNothing;
  private termination?: Promise<void>;

  constructor(
    private readonly office: SessionOffice,
    id: string,
    assets: readonly PlaybackAsset[],
    private readonly player?: PlaybackParametersProvider,
  ) {
    super(id, assets);
    const seconds = adapterContext.settings.playbackSessionKeepAliveInterval;
    // An interval of zero or less means no heartbeat at all.
    if (seconds > 0) this.stopKeeping = startSpreadInterval(() => this.keepAlive(), seconds * SECOND_MS);
  }

  /** How far the viewer has come. */
  describeProgress(): KeepAliveFields {
    // Rounded down to a whole number: a position of 61.7 is sent as 61. Without a player it is 0.
    return { TrackId: this.getCurrentAssetNumber(), TimeOffset: Math.floor(this.player?.getPosition() ?? 0) };
  }

  /**
   * A second call gets the first one's promise and its reason is dropped. The base class
   * terminates only after the office is done, which relies on `end` never rejecting.
   */
  override terminate(reason: SessionTerminationReason): Promise<void> {
    this.stopKeeping();
    this.termination ??= this.office.end(this, reason).then(() => super.terminate(reason));
    return this.termination;
  }

  private async keepAlive(): Promise<void> {
    try {
      await this.office.keepAlive(this);
    } catch (error) {
      Log.error(TAG, 'The session was not kept alive', error);
      boProxy.reporter.handleKeepAliveError();
      const hasRunOut = isErrorOfType(error, MWErrorType.PlaybackEntitlementIssue, MWErrorType.PlaybackSessionExpired);
      // Who has ended it elsewhere needs no message here.
      const isOver = hasRunOut || isErrorOfType(error, MWErrorType.PlaybackSessionAlreadyTerminated);
      // After any other failure, such as an outage, the session stays open and the next tick tries
      // again. If an ending has already begun, the player needs no error either.
      if (!isOver || this.termination) return;
      // Not awaited, so the player hears of the error at once. It comes before `notify` so that a
      // listener that calls `terminate` in turn joins this ending instead of starting another.
      void this.terminate(SessionTerminationReason.Other);
      if (hasRunOut) this.notify(PlaybackSessionEvent.SessionError, error);
    }
  }
}
