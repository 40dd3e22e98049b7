import { boProxy } from '../backoffice/core/boProxy';
import { PlaybackSession } from '../backoffice/core/playback/PlaybackSession';
import type { PlaybackRequest, SessionOffer } from '../backoffice/core/playback/PlaybackSessionManager';
import type { SessionTerminationReason } from '../backoffice/core/playback/playbackSessionEvents';
import { CancelResponse } from '../core/cancellation';
import { isErrorOfType } from '../core/errors';
import { MWErrorType } from '../core/errorTypes';
import { Log } from '../core/log';

const TAG = 'PlayerSessions';

/** A session that is on its way or has come. */
export interface SessionLease {
  /** Settles a round trip before the session, or at once when it was asked for ahead. */
  readonly offer: Promise<SessionOffer | undefined>;
  readonly session: Promise<PlaybackSession>;
  /** Ends the session, also one that has yet to come. Nobody needs to wait for that. */
  release(reason: SessionTerminationReason): void;
}

/** Stands in for the session that is yet to be granted, before whoever only reads it. */
export function sessionOf({ sessionId, asset }: SessionOffer): PlaybackSession {
  return new PlaybackSession(sessionId, [asset]);
}

/** The playback sessions of one player. They outlast their controllers, so that no start waits for an ending. */
export class PlayerSessions {
  private readonly endings = new Set<Promise<void>>();

  open(request: PlaybackRequest, earlierOffer?: Promise<SessionOffer | undefined>): SessionLease {
    const manager = boProxy.playbackSessionManager;
    return this.lease(
      () => manager.createSession(request),
      async (isReleased) => (await earlierOffer) ?? (isReleased() ? undefined : manager.offerSession(request)),
    );
  }

  /** For a playable whose own address has failed. */
  openFallback(request: PlaybackRequest): SessionLease {
    return this.lease(() => boProxy.playbackSessionManager.createFallbackSession(request));
  }

  async waitForEndings(): Promise<void> {
    await Promise.all(this.endings);
  }

  private lease(
    createSession: () => Promise<PlaybackSession>,
    askOffer: (isReleased: () => boolean) => SessionLease['offer'] = async () => undefined,
  ): SessionLease {
    const manager = boProxy.playbackSessionManager;
    const earlierEndings = [...this.endings];
    let isReleased = false;

    const offer = askOffer(() => isReleased);
    const create = async () => {
      const offered = await offer;
      if (isReleased) throw new CancelResponse();
      return offered ? offered.accept() : createSession();
    };
    const session = create().catch(async (error: unknown) => {
      // The back office may still have counted the stream that this one replaces.
      const mayBeOwnFault = earlierEndings.length > 0;
      if (!mayBeOwnFault || !isErrorOfType(error, MWErrorType.PlaybackTooManyConcurrentSessions)) throw error;
      await Promise.all(earlierEndings);
      return create();
    });
    // The start reports a refusal, unless it has been given up by then.
    const granted = session.catch(() => undefined);

    const release = (reason: SessionTerminationReason) => {
      if (isReleased) return;
      isReleased = true;
      const ending: Promise<void> = granted
        .then((opened) => opened && manager.destroySession(opened, reason))
        .catch((error: unknown) => Log.warn(TAG, 'Error terminating playback session', error))
        .then(() => void this.endings.delete(ending));
      this.endings.add(ending);
    };
    return { offer, session, release };
  }
}
