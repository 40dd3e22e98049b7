import type { PlaybackAsset, PlaybackSession } from '../PlaybackSession';
import type { SessionTerminationReason } from '../playbackSessionEvents';

export interface TicketSubject {
  /** The id of the media. */
  readonly assetId: string;
}

export interface TicketRequest extends TicketSubject {
  /** The id of its playable. */
  readonly id: string;
  readonly offline?: boolean;
  /** The viewer has not chosen it yet. */
  readonly isAhead?: boolean;
  /** A ticket that was fetched ahead, to be used instead of a new one. */
  readonly asset?: PlaybackAsset;
}

export interface PlaybackSessionData {
  readonly id: string;
  readonly assets: readonly PlaybackAsset[];
}

/** Called by the adapter's own session manager and sessions; a player goes through those. */
export interface PlaybackOperations {
  createPlaybackSession(request: TicketRequest): Promise<PlaybackSessionData>;
  renewPlaybackSession(request: TicketRequest): Promise<PlaybackSessionData>;
  keepAlivePlaybackSession(session: PlaybackSession, subject: TicketSubject): Promise<void>;
  deletePlaybackSession(
    session: PlaybackSession,
    end: TicketSubject & { readonly reason: SessionTerminationReason },
  ): Promise<void>;
  /** Fails when playback is not allowed where the device is now. */
  geoLocationPlaybackCheck(subject: TicketSubject): Promise<void>;
}
