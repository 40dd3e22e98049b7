import { LaterWork } from '../../../core/LaterWork';
import { Log } from '../../../core/log';
import type { PlaybackSession } from './PlaybackSession';
import type { PlaybackRequest, PlaybackSessions, RenewalRequest, SessionOffer } from './PlaybackSessionManager';
import type { SessionTerminationReason } from './playbackSessionEvents';

/** The sessions of a back office whose manager comes with the first playback, or in the first pause. */
export class LaterPlaybackSessions<Module> implements PlaybackSessions {
  private readonly manager: LaterWork<PlaybackSessions, Module>;

  constructor(load: () => Promise<Module>, create: (module: Module) => PlaybackSessions) {
    this.manager = new LaterWork(load, create);
  }

  warmUp(): void {
    this.manager
      .run((manager) => manager.warmUp())
      .catch((error: unknown) => Log.warn('PlaybackSessionManager', 'Could not warm up', error));
  }

  createSession(request: PlaybackRequest): Promise<PlaybackSession> {
    return this.manager.run((manager) => manager.createSession(request));
  }

  offerSession(request: PlaybackRequest): Promise<SessionOffer | undefined> {
    return this.manager.run((manager) => manager.offerSession(request));
  }

  createFallbackSession(request: PlaybackRequest): Promise<PlaybackSession> {
    return this.manager.run((manager) => manager.createFallbackSession(request));
  }

  renewPlaybackSession(request: RenewalRequest): Promise<PlaybackSession> {
    return this.manager.run((manager) => manager.renewPlaybackSession(request));
  }

  destroySession(session: PlaybackSession, reason: SessionTerminationReason): Promise<void> {
    return this.manager.run((manager) => manager.destroySession(session, reason));
  }
}
