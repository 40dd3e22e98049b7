/*
 * Keeps a lease alive for as long as a session plays. Starting the session obtains the lease, and
 * a timer calls the same method again shortly before the lease ends, which then renews it. Ending
 * the session stops the timer and hands the return of the lease to the office without waiting for
 * it. The flag isOver links the two paths: it stops new requests and silences failures that arrive
 * too late.
 */
import { MWError } from '../../../core/errors';
import { Log } from '../../../core/log';
import { broadcastNowMs } from '../../../core/serverClock';
import { Timer } from '../../../core/Timer';
import { SECOND_MS } from '../../../core/time';
import { boProxy } from '../../core/boProxy';
import type { PlaybackSessionData } from '../../core/playback/PlaybackSession';
import { PlaybackSession } from '../../core/playback/PlaybackSession';
import type { SessionTerminationReason } from '../../core/playback/playbackSessionEvents';
import { PlaybackSessionEvent } from '../../core/playback/playbackSessionEvents';
import type { LeaseOffice } from './LeaseOffice';
import type { LeaseCommands } from './leases';

const TAG = 'LeasedSession';

const RENEWED_BEFORE_MS = 20 * SECOND_MS;
/** Between two renewals, however soon a lease is said to end. */
const SHORTEST_PAUSE_MS = 10 * SECOND_MS;

/** Holds a lease from the moment that the picture plays until it ends. */
export class LeasedSession extends PlaybackSession {
  private readonly timer = new Timer();
  private leaseId = '';
  private isOver = false;
  /**
   * The latest call of keepLease, which deals with failed requests itself. returnLeases can
   * therefore wait for it without being rejected.
   */
  private request: Promise<void> = Promise.resolve();

  constructor(
    { id, assets }: PlaybackSessionData,
    private readonly office: LeaseOffice,
    private readonly commands: LeaseCommands | undefined,
  ) {
    super(id, assets);
  }

  /**
   * Serves for the start and for each renewal. Without commands the stream needs no lease, and
   * nothing happens.
   */
  override initialize(): void {
    const { commands } = this;
    if (commands && !this.isOver) this.request = this.keepLease(commands);
  }

  /** What is held is given back at once, and a lease that is still on its way as soon as it comes. */
  override async terminate(reason: SessionTerminationReason): Promise<void> {
    const { commands } = this;
    this.timer.stop();
    // Has to come before isOver is set, as the same check keeps a second call from returning the
    // lease twice. The cancellation is sent at once, but the end of the session does not wait for
    // its answer.
    if (commands && !this.isOver) this.office.noteReturn(this.returnLeases(commands));
    this.isOver = true;
    await super.terminate(reason);
  }

  private async returnLeases(commands: LeaseCommands): Promise<void> {
    // Remembers the id, because a request still under way may replace it during the waits below.
    const { leaseId } = this;
    if (leaseId) await this.office.cancel(commands.cancel(leaseId));
    await this.request;
    // If lease 1 was being replaced, 1 is cancelled first and 2 once it arrives. A renewal that
    // kept the id needs no second cancellation.
    if (this.leaseId && this.leaseId !== leaseId) await this.office.cancel(commands.cancel(this.leaseId));
  }

  private async keepLease(commands: LeaseCommands): Promise<void> {
    try {
      const lease = await this.office.obtain(commands, this.leaseId, () => !this.isOver);
      // Stored even if the session is over by now, since returnLeases reads it from here to give
      // it back.
      this.leaseId = lease.id;
      if (this.isOver || lease.endMs <= 0) return;
      // A lease that ends in 300 seconds is renewed after 280. One that ends in 15 would give
      // minus 5, so the shortest pause of 10 seconds applies.
      const pauseMs = Math.max(lease.endMs - broadcastNowMs() - RENEWED_BEFORE_MS, SHORTEST_PAUSE_MS);
      this.timer.start(() => this.initialize(), pauseMs);
    } catch (error) {
      // The session has been left, so a cancelled or failed request concerns nobody any more.
      if (this.isOver) return;
      // No timer is started after a failure: the office has already done its retries, and the
      // listeners hear of the error.
      Log.error(TAG, this.leaseId ? 'KeepAlive failed' : 'CreateLease failed', error);
      boProxy.reporter.handleKeepAliveError();
      this.notify(PlaybackSessionEvent.SessionError, MWError.fromUnknown(error));
    }
  }
}
