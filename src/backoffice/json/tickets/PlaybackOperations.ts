import type { PlaybackAsset, PlaybackSession, PlaybackSessionData } from '../../core/playback/PlaybackSession';
import type { SessionTerminationReason } from '../../core/playback/playbackSessionEvents';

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

/** What the session manager and its sessions ask of the adapter. */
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
