/*
 * Asks for the address once, before the session is made, and hands the address where the redirects
 * ended to the parent class. A failed answer rejects createSession, so no session comes into
 * being.
 */
import { httpFetch } from '../../backoffice/core/http/httpFetch';
import { HttpStatus } from '../../backoffice/core/http/httpVocabulary';
import { Log } from '../../core/log';
import { Errors } from '../../core/readyErrors';
import type { CDNSession } from './CDNSession';
import { DummyCDNSessionManager } from './DummyCDNSessionManager';

/** Plays from wherever the delivery network redirects to. */
export class GenericRequestRouter extends DummyCDNSessionManager {
  override async createSession(url: string): Promise<CDNSession> {
    return super.createSession(await getRedirectedUrl(url));
  }
}

async function getRedirectedUrl(url: string): Promise<string> {
  // The body may be a whole film.
  const response = await httpFetch(url, {}, { secret: true, expects: 'headers' });
  // Where the response names no address, the one asked for is played.
  if (response.ok) return response.url || url;
  Log.error('GenericRequestRouter', 'something went wrong while getting CDN redirected url', response.statusText);
  // 404 means a missing source; another failed status, such as 503, means a source error.
  throw response.status === HttpStatus.NotFound ? Errors.PlaybackSourceMissing : Errors.PlaybackSourceError;
}
