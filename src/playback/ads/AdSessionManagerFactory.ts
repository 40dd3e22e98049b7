/*
 * Decides whether an address is played through an ad session, and builds that session with an id
 * that goes into the address. The id comes from a cache shared by the whole module, so a later
 * playback of the same media and type can get it again. Ending a session stamps its id anew, which
 * makes the timeout run from the end of the playback and not from its start.
 */
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { appendOptionsToUrl } from '../../core/url';
import type { MediaObject } from '../../model/media/MediaObject';
import { ContentType } from '../../model/media/mediaTypes';
import type { PlaybackParametersProvider } from '../playbackRecords';
import type { AdSession } from './AdSession';
import { AdSessionInfo } from './AdSessionInfo';
import { MediaSessionIdCache } from './MediaSessionIdCache';

const sessionIdCache = new MediaSessionIdCache();

function isSessionNeeded(url: string): boolean {
  return mw.configuration.playbackAdServerURLs.some((pattern) => {
    try {
      return new RegExp(pattern).test(url);
    } catch (error) {
      // One slip in the settings must not fail every start.
      Log.error('AdSessionManagerFactory', 'Skipping an invalid ad server pattern', pattern, error);
      return false;
    }
  });
}

/**
 * Asking for an id also stores it and counts as a use.
 */
function generateSessionId(url: string, mediaId: string, contentType: ContentType) {
  const sessionId = sessionIdCache.getSessionId(contentType, mediaId);
  return { sessionId, sessionUrl: appendOptionsToUrl(url, { sessionId }) };
}

/** Nothing is fetched yet. Without a session the address is played as it is. */
function createAdSession(
  url: string,
  isForced: boolean,
  playbackParametersProvider: PlaybackParametersProvider,
  contentType: ContentType,
  media: Pick<MediaObject, 'id'>,
  vmapHeaders?: Readonly<Record<string, string>>,
): AdSession | undefined {
  if (!isForced && !isSessionNeeded(url)) return undefined;
  const { sessionId, sessionUrl } = generateSessionId(url, media.id, contentType);
  const session: AdSession = {
    id: sessionId,
    url: sessionUrl,
    contentType,
    mediaId: media.id,
    playbackParametersProvider,
    info: new AdSessionInfo(sessionUrl, contentType, vmapHeaders),
    isReportingRequired: () => isReportingRequiredForContent(contentType),
    // The closure reads the constant only when it is called, and by then it has been assigned.
    terminate: () => refreshSessionIdTimeout(session),
  };
  return session;
}

function isReportingRequiredForContent(contentType: ContentType): boolean {
  return contentType !== ContentType.LIVE;
}

function refreshSessionIdTimeout({ contentType, mediaId, id }: AdSession): void {
  sessionIdCache.refresh(contentType, mediaId, id);
  // The entry just refreshed is new, so this removes the others that have run out. Reading leaves
  // expired entries in the map.
  sessionIdCache.clearTimeouts();
}

export const AdSessionManagerFactory = {
  isSessionNeeded,
  generateSessionId,
  createAdSession,
  isReportingRequiredForContent,
  refreshSessionIdTimeout,
};
