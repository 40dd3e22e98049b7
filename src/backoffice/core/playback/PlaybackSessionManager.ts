import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { getBareUrl } from '../../../core/url';
import type { MediaObject } from '../../../model/media/MediaObject';
import { PlayableType } from '../../../model/media/mediaTypes';
import type { Playable } from '../../../model/media/Playable';
import type { PlaybackAsset } from './PlaybackSession';
import { PlaybackSession } from './PlaybackSession';
import type { SessionTerminationReason } from './playbackSessionEvents';

const TAG = 'PlaybackSessionManager';

/** The player, for a back office that wants to know how far the viewer has come. */
export interface PlaybackParametersProvider {
  /** In seconds; absent before the stream has started. */
  getPosition(): number | undefined;
}

export interface PlaybackRequest {
  readonly media: MediaObject;
  readonly playable: Playable;
  readonly playbackParametersProvider?: PlaybackParametersProvider;
  /** For a download. */
  readonly offline?: boolean;
  /** Asked for before the viewer has chosen it, so that a refusal concerns nobody yet. */
  readonly isAhead?: boolean;
}

export interface RenewalRequest extends PlaybackRequest {
  readonly session: PlaybackSession;
}

/** What a session would play. It takes none of the customer's streams, and needs no ending, until it is accepted. */
export interface SessionOffer {
  /** The id that the session will have. */
  readonly sessionId: string;
  readonly asset: PlaybackAsset;
  accept(): Promise<PlaybackSession>;
}

/** What the players ask of a session manager. */
export type PlaybackSessions = Pick<
  PlaybackSessionManager,
  'warmUp' | 'createSession' | 'offerSession' | 'createFallbackSession' | 'renewPlaybackSession' | 'destroySession'
>;

/** Each back office has its own. Whoever gets a session must destroy it, also when it comes too late to be played. */
export abstract class PlaybackSessionManager {
  /** Called while the viewer is idle, before anything is played. */
  warmUp(): void {}

  async createSession(request: PlaybackRequest): Promise<PlaybackSession> {
    const url = request.playable.getUrl();
    if (!url) return this.createFallbackSession(request);
    Log.info(TAG, 'There is no need to create new playback session - found playable URL', getBareUrl(url));
    return this.isInformativeSessionsNeeded(request.playable.getPlayableType())
      ? this.createInformativeSessions(request)
      : this.createFakePlaybackSession(request);
  }

  /** `createSession` in two steps. Answers nothing where the back office can't name an address without a session. */
  async offerSession(_request: PlaybackRequest): Promise<SessionOffer | undefined> {
    return undefined;
  }

  /** Asks the back office, also for a playable that has an address of its own. */
  createFallbackSession(request: PlaybackRequest): Promise<PlaybackSession> {
    Log.info(TAG, 'Creating new playback session');
    return this.createPlaybackSession(request);
  }

  /** A session around the playable's own address, of which the back office knows nothing. */
  async createFakePlaybackSession({ playable }: PlaybackRequest): Promise<PlaybackSession> {
    const url = playable.getUrl();
    return new PlaybackSession(url, [{ url }]);
  }

  /** Overridden where the back office wants to hear of a stream whose address it did not hand out. */
  createInformativeSessions(request: PlaybackRequest): Promise<PlaybackSession> {
    return this.createFakePlaybackSession(request);
  }

  isInformativeSessionsNeeded(playableType: PlayableType): boolean {
    const isEnabled = mw.configuration.playback5jInformativeSessionsEnabled;
    Log.debug(TAG, 'isInformativeSessionsNeeded enable5jInformativeSessions:', isEnabled);
    return isEnabled && playableType === PlayableType.Channel;
  }

  destroySession(session: PlaybackSession, reason: SessionTerminationReason): Promise<void> {
    return session.terminate(reason);
  }

  /** Answers the same session, with a new ticket in its current asset. */
  abstract renewPlaybackSession(request: RenewalRequest): Promise<PlaybackSession>;

  protected abstract createPlaybackSession(request: PlaybackRequest): Promise<PlaybackSession>;
}
