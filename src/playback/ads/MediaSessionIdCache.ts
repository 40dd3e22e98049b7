/*
 * Keeps one session id for each pair of content type and media, together with the time of its last
 * use. Asking for an id returns the stored one while it is in time and otherwise makes a new one,
 * and both restart its timeout. Expired entries are ignored on reading but stay in the map until
 * they are replaced or clearTimeouts() runs.
 */
import { generateSessionId } from '../../backoffice/core/deviceIdentifiers';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import type { ContentType } from '../../model/media/mediaTypes';

interface Entry {
  readonly sessionId: string;
  /** Of its last use. */
  timestamp: number;
}

/** Who comes back to the same media soon keeps the ad session, and with it the same advertisements in the same places. */
export class MediaSessionIdCache {
  private readonly cache = new Map<string, Entry>();

  getSessionId(contentType: ContentType, mediaId: string): string {
    const sessionId = this.get(contentType, mediaId) ?? generateSessionId();
    this.add(contentType, mediaId, sessionId);
    return sessionId;
  }

  /** Counts as a use. */
  get(contentType: ContentType, mediaId: string): string | undefined {
    const entry = this.cache.get(keyOf(contentType, mediaId));
    if (!entry) return undefined;
    if (isExpired(entry)) {
      Log.debug('MediaSessionIdCache', 'get: session id timeouts', mediaId, Date.now(), entry.timestamp);
      return undefined;
    }
    entry.timestamp = Date.now();
    return entry.sessionId;
  }

  add(contentType: ContentType, mediaId: string, sessionId: string): void {
    this.cache.set(keyOf(contentType, mediaId), { sessionId, timestamp: Date.now() });
  }

  /**
   * The caller brings the id because the entry may have expired during a long playback, when a
   * lookup would find nothing.
   */
  refresh(contentType: ContentType, mediaId: string, sessionId: string): void {
    this.add(contentType, mediaId, sessionId);
  }

  clearTimeouts(): void {
    for (const [key, entry] of this.cache) if (isExpired(entry)) this.cache.delete(key);
  }
}

function keyOf(contentType: ContentType, mediaId: string): string {
  return `${contentType}/${mediaId}`;
}

/**
 * The timeout is read at each check, so a changed setting also applies to entries already stored.
 */
function isExpired({ timestamp }: Entry): boolean {
  return Date.now() - timestamp > mw.configuration.sessionIdTimeoutInMilliSeconds;
}
