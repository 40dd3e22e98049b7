import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { Log, LogLevel } from '../../../core/log';
import { mw } from '../../../core/mw';
import { noteServerDate } from '../../../core/serverClock';
import { SECOND_MS } from '../../../core/time';
import { startTimer } from '../../../core/timers';
import { getBareUrl } from '../../../core/url';
import { isPackagedPage } from '../../../platform/flags';
import type { HttpRequest, HttpResponse } from '../../../platform/http';
import { isOnline } from '../../../platform/network';
import { platformServices } from '../../../platform/platformServices';
import { createLogId, hasSecretHeader, maskHeaders } from './httpLog';
import { HttpStatus, RequestHeadersKeys } from './httpVocabulary';
import { UserAgent } from './UserAgent';

const TAG = 'HttpUtils';

const UNAVAILABLE = [HttpStatus.RequestTimeout, HttpStatus.TooManyRequests, HttpStatus.UnavailableForLegalReasons];

/** The log tells of each once, or it would hold little else. */
const openHosts = new Set<string>();

export interface HttpFetchOptions {
  readonly logId?: string;
  /** Keeps the query, the headers and the body out of the log. */
  readonly secret?: boolean;
  /** Stands in the log and in errors for an address whose path is secret. */
  readonly shownUrl?: string;
  /** In milliseconds, up to the last byte of the body. */
  readonly timeout?: number;
  /** With "headers" the body is not fetched, and with "bytes" it is read by `arrayBuffer`. */
  readonly expects?: 'text' | 'bytes' | 'headers';
}

/**
 * Resolves for every status, once the whole body has arrived, so that reading it can neither hang nor fail. Rejects with
 * `HttpTimeout`, `NetworkRequestFailed` or `NetworkNoConnection`. A request that carries secrets follows no redirect.
 */
export async function httpFetch(
  url: string,
  request: HttpRequest = {},
  {
    logId = createLogId(),
    secret = false,
    timeout = mw.configuration.httpRequestTimeout,
    expects,
    ...options
  }: HttpFetchOptions = {},
): Promise<HttpResponse> {
  for (const intercept of platformServices.http.requestInterceptors ?? []) [url, request] = intercept(url, request);
  request = withUserAgent(request);
  // A browser takes headers and body along to whatever host the answer names, and doesn't tell which before it has.
  if (hasSecretHeader(request.headers) || (secret && request.body)) {
    request = { ...request, redirect: 'error' };
    if (isPackagedPage) warnOfOpenHost(url);
  }

  const { shownUrl = secret ? getBareUrl(url) : url } = options;
  const subject = `httpFetch: Request(url: "${shownUrl}")`;
  if (Log.level() <= LogLevel.DEBUG) {
    const content = secret
      ? ['\nSecret content']
      : ['\nHeaders:', maskHeaders(request.headers ?? {}), '\nBody:', request.body];
    Log.debug(TAG, `${logId} Send request\nURL: ${shownUrl}\nMethod: ${request.method ?? 'GET'}`, ...content);
  }

  return new Promise((resolve, reject) => {
    let isTimedOut = false;
    const stopTimer = startTimer(timeout, () => {
      isTimedOut = true;
      Log.error(TAG, logId, `httpFetch: Request failed because of a timeout (${timeout / SECOND_MS}s)`, shownUrl);
      reject(new MWError(MWErrorType.HttpTimeout, `No answer from ${shownUrl}`));
    });

    const onAnswer = (response: HttpResponse) => {
      if (isTimedOut) Log.warn(TAG, logId, `${subject} resolved after timeout - ignoring response`);
      noteServerDate(response.headers.get('Date'), mayBeStored(response));
      resolve(response);
    };
    const onFailure = async (error: unknown) => {
      // Some platforms quote the whole address in their error.
      const message = String(error ?? '').replace(url, () => shownUrl);
      const state = await platformServices.network.fetch().catch(() => undefined);
      const outcome = isTimedOut ? 'failed after timeout expired' : 'failed';
      Log.error(TAG, logId, `${subject} ${outcome} with an error:`, message, 'network state:', state);
      const isOffline = state !== undefined && !isOnline(state);
      reject(new MWError(isOffline ? MWErrorType.NetworkNoConnection : MWErrorType.NetworkRequestFailed, message));
    };
    transfer(url, request, expects).then(onAnswer, onFailure).then(stopTimer, reject);
  });
}

/** An operator's closed network may have nothing else, so it is not refused. A browser's page decides for itself. */
function warnOfOpenHost(url: string): void {
  const [host] = /^http:\/\/[^/?#]*/i.exec(url) ?? [];
  if (!host || openHosts.has(host)) return;
  openHosts.add(host);
  Log.warn(TAG, 'Passwords and tokens go there unencrypted', host);
}

/** Some servers label refusals "application/problem+json". */
export function isJsonInResponse(response: HttpResponse): boolean {
  return /\bapplication\/([\w.-]+\+)?json\b/i.test(response.headers.get(RequestHeadersKeys.ContentType) ?? '');
}

/** The status of a service that is out of reach for now, as opposed to one that refuses the request. */
export function isUnavailableErrorCode(status: number): boolean {
  return UNAVAILABLE.includes(status) || status >= HttpStatus.InternalServerError;
}

/** Browsers also keep what names no time, if it says when it was changed. */
function mayBeStored({ headers }: HttpResponse): boolean {
  const isLasting = /max-?age=[1-9]/.test(headers.get(RequestHeadersKeys.CacheControl) ?? '');
  return isLasting || headers.get('Age') !== null || headers.get('Last-Modified') !== null;
}

function withUserAgent(request: HttpRequest): HttpRequest {
  const { value } = UserAgent;
  if (!value || Object.keys(request.headers ?? {}).some((name) => /^user-agent$/i.test(name))) return request;
  return { ...request, headers: { ...request.headers, [RequestHeadersKeys.UserAgent]: value } };
}

async function transfer(
  url: string,
  request: HttpRequest,
  expects: HttpFetchOptions['expects'] = 'text',
): Promise<HttpResponse> {
  const response = await platformServices.http.fetch(url, request);
  const body = expects === 'text' ? await response.text() : '';
  const bytes = expects === 'bytes' ? await response.arrayBuffer?.() : undefined;
  // A body that has broken off already is as good as a cancelled one.
  if (expects === 'headers') response.body?.cancel().catch(() => {});
  const { status, statusText, ok, headers } = response;
  const arrayBuffer = bytes && (async () => bytes);
  return { status, statusText, ok, headers, url: response.url, text: async () => body, arrayBuffer };
}
