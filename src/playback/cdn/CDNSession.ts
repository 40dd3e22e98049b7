import type { PlayerEvent } from '../playerEvents';

/** Decides from where one playback is served, and may watch how that goes. */
export interface CDNSessionManager {
  createSession(url: string): Promise<CDNSession>;
  destroySession(session: CDNSession): Promise<void>;
  handlePlayerEvent(event: PlayerEvent, payload?: unknown): void;
}

export class CDNSession {
  /** None of the delivery networks names its sessions. */
  readonly id = '';

  constructor(
    /** The address to play. */
    readonly url: string,
    readonly cdnSessionManager: CDNSessionManager,
  ) {}

  handlePlayerEvent(event: PlayerEvent, payload?: unknown): void {
    this.cdnSessionManager.handlePlayerEvent(event, payload);
  }

  terminate(): Promise<void> {
    return this.cdnSessionManager.destroySession(this);
  }
}
