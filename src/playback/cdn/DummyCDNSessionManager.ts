/*
 * Supplies sessions that keep the given address and ignore player events; ending one has nothing
 * to release.
 */
import type { CDNSessionManager } from './CDNSession';
import { CDNSession } from './CDNSession';

/** Plays the address as it is. */
export class DummyCDNSessionManager implements CDNSessionManager {
  async createSession(url: string): Promise<CDNSession> {
    return new CDNSession(url, this);
  }

  async destroySession(): Promise<void> {}

  handlePlayerEvent(): void {}
}
