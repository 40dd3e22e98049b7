import { Log } from '../../core/log';
import type { MediaObject } from '../../model/media/MediaObject';
import type { Playable } from '../../model/media/Playable';
import type { SessionTerminationReason } from './PlaybackSession';
import { PlaybackSession } from './PlaybackSession';

const TAG = 'PlaybackSessionManager';

export interface PlaybackRequest {
  readonly media: MediaObject;
  readonly playable: Playable;
  /** For a download. */
  readonly offline?: boolean;
}

export interface RenewalRequest extends PlaybackRequest {
  readonly session: PlaybackSession;
}

/** Each back office has its own. Whoever gets a session must destroy it, also when it comes too late to be played. */
export abstract class PlaybackSessionManager {
  async createSession(request: PlaybackRequest): Promise<PlaybackSession> {
    const url = request.playable.getUrl();
    if (!url) return this.createFallbackSession(request);
    Log.info(TAG, 'There is no need to create new playback session - found playable URL', url);
    return new PlaybackSession(url, [{ url }]);
  }

  /** Asks the back office, also for a playable that has an address of its own. */
  createFallbackSession(request: PlaybackRequest): Promise<PlaybackSession> {
    Log.info(TAG, 'Creating new playback session');
    return this.createPlaybackSession(request);
  }

  destroySession(session: PlaybackSession, reason: SessionTerminationReason): Promise<void> {
    return session.terminate(reason);
  }

  /** Answers the same session, with a new ticket in its current asset. */
  abstract renewPlaybackSession(request: RenewalRequest): Promise<PlaybackSession>;

  protected abstract createPlaybackSession(request: PlaybackRequest): Promise<PlaybackSession>;
}
