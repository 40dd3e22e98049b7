import { isErrorOfType, MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { Log, LogLevel } from '../../core/log';
import { mw } from '../../core/mw';
import { parseJsonInSlices } from '../../core/parseJsonInSlices';
import { appendOptionsToUrl, removeTrailingSlash } from '../../core/url';
import { deviceInfo } from '../../platform/deviceInfo';
import type { HttpHeaders, HttpResponse } from '../../platform/http';
import { isSSORetryableErrorType, isUnreachableError } from '../core/errorKinds';
import { httpFetch, isJsonInResponse } from '../core/http/httpFetch';
import { createLogId, headersToObject, maskHeaders } from '../core/http/httpLog';
import { ContentTypeValues, HttpStatus, RequestHeadersKeys } from '../core/http/httpVocabulary';
import type { RetryParams } from '../core/http/RetryManager';
import { maxRetries, RetryManagerGroup, randomizedRetryPeriod } from '../core/http/RetryManager';
import { lastAnswers } from '../core/lastAnswers';
import { getGPSInfo } from '../core/location/nativeLocationModule';
import { createTokenSource, getUserAccountGroups, getUserDomain } from '../core/session';
import { Vrx8Query, Vrx8Service } from './protocol/paths';
import type { HeaderMap, PublicEndpoint, Vrx8Request } from './Vrx8Request';
import { errorFromStatus } from './vrx8Errors';

const TAG = 'Vrx8Requester';

const REFUSAL_STATUSES = [HttpStatus.Forbidden, HttpStatus.Unauthorized];
const REFUSAL_TYPES = [MWErrorType.HttpForbidden, MWErrorType.SSOAuthorizationPending];
const UNAUTHORIZED_MESSAGE =
  'retry sendRequest undone: Service unauthorized out due to authentication error. Failed request params: ';

export interface Vrx8RequesterOptions {
  readonly url?: string;
  readonly tenant?: string;
  readonly useSSOToken?: boolean;
  readonly publicEndpoints?: readonly PublicEndpoint[];
  /** `url` is the whole address. */
  readonly urlOnly?: boolean;
  readonly retryParams?: Partial<RetryParams>;
  /** In milliseconds. */
  readonly timeout?: number;
  /** Sees a failed status first and may throw its own error. */
  readonly onInvalidResponse?: Vrx8Request['onInvalidResponse'];
  /** The back office refused this token. */
  readonly onInvalidateAuthorization?: (token: string) => void;
  readonly onServiceUnauthorized?: (error: MWError) => void;
  readonly onServiceUnavailable?: (error: MWError) => void;
  /** Sees the final failure; when it resolves, the request is sent again. */
  readonly onBOUserActionRequired?: (error: unknown) => Promise<void>;
}

export interface Vrx8Response {
  /** Absent when the answer is empty or does not call itself JSON. */
  readonly json: unknown;
  readonly text: string;
  readonly headers: HttpHeaders;
}

export function isRetryNeeded(error: unknown): boolean {
  return isErrorOfType(
    error,
    MWErrorType.BOInvalidAuthentication,
    MWErrorType.NetworkRequestFailed,
    MWErrorType.HttpTimeout,
  );
}

/** Talks to the JSON back office and to the services that share its conventions. */
export class Vrx8Requester {
  private readonly retries = new RetryManagerGroup({ maxRetries, isRetryNeeded, retryPeriod: randomizedRetryPeriod });
  private url: string | undefined;

  constructor(private readonly options: Vrx8RequesterOptions = {}) {
    this.url = options.url;
  }

  setUrl(url: string): void {
    this.url = url;
  }

  async sendRequest(request: Vrx8Request): Promise<unknown> {
    if (!request.isKept || !lastAnswers.notes) return (await this.sendRequestExtended(request)).json;
    const key = this.describeQuestion(request);
    const ask = async () => {
      const { notes } = lastAnswers;
      const { json, text } = await this.sendRequestExtended(request);
      notes?.set(key, { answer: text, isPersonal: this.needsToken(request), renewal });
      return { json, text };
    };
    const renewal = { service: `${request.api}`, ask: async () => (await ask()).text };
    const last = lastAnswers.find(key, renewal);
    return last === undefined ? (await ask()).json : parseJson(last, request);
  }

  async sendRequestExtended(request: Vrx8Request): Promise<Vrx8Response> {
    if (!changesAccount(request)) return this.sendOrReport(request);
    const noteChange = () => void lastAnswers.noteChange(`${request.api}`);
    // Before, because the device may be switched off at once; after, because of what was answered meanwhile.
    noteChange();
    return this.sendOrReport(request).finally(noteChange);
  }

  private async sendOrReport(request: Vrx8Request): Promise<Vrx8Response> {
    try {
      return await this.sendWithRetries(request);
    } catch (error) {
      const isExpected = request.isRefusalExpected && isErrorOfType(error, ...REFUSAL_TYPES);
      Log.log(
        isExpected ? LogLevel.INFO : LogLevel.ERROR,
        TAG,
        'sendRequest: httpFetch failed',
        describe(request),
        error,
      );
      if (isUnreachableError(error)) this.options.onServiceUnavailable?.(error);
      if (isTokenRefused(error)) this.options.onServiceUnauthorized?.(error);
      throw error;
    }
  }

  private sendWithRetries(request: Vrx8Request): Promise<Vrx8Response> {
    const getToken = createTokenSource(this.options.onServiceUnauthorized);
    let token: string | undefined;
    const invalidateIfRefused = (error: unknown) => {
      if (token !== undefined && isTokenRefused(error)) this.options.onInvalidateAuthorization?.(token);
    };
    const manager = this.retries.createManager<Vrx8Response>({
      beforeRetry: (error) => {
        Log.error(TAG, 'retry sendRequest failed', describe(request), error);
        invalidateIfRefused(error);
      },
      onMaxRetryExceeded: (error) => {
        Log.error(TAG, 'retry sendRequest undone: max retries exceeded', describe(request));
        invalidateIfRefused(error);
        if (isTokenRefused(error)) Log.error(TAG, UNAUTHORIZED_MESSAGE, describe(request));
      },
      ...this.options.retryParams,
      ...request.retryParams,
      ...(request.doNotRepeat && { isRetryNeeded: isTokenRefused }),
      try: async () => {
        if (this.needsToken(request)) token = request.token || (await getToken());
        return this.sendRequestImpl(request, token);
      },
      shouldRunAgain: (error) => this.askWhetherToRunAgain(request, error),
    });
    return manager.try();
  }

  private askWhetherToRunAgain({ doNotRepeat }: Vrx8Request, error: unknown): Promise<void> {
    const { onBOUserActionRequired } = this.options;
    // A failure of the sign-in service comes before the request has left the device.
    const wasNotSent = error instanceof MWError && isSSORetryableErrorType(error.type);
    return onBOUserActionRequired && (wasNotSent || !doNotRepeat)
      ? onBOUserActionRequired(error)
      : Promise.reject(error);
  }

  private needsToken(request: Vrx8Request): boolean {
    return (request.useSSOToken ?? this.options.useSSOToken ?? false) && !this.isPublicQuery(request);
  }

  private isPublicQuery({ api, query = '' }: Vrx8Request): boolean {
    const { publicEndpoints = [] } = this.options;
    return publicEndpoints.some((endpoint) => endpoint.api === api && (endpoint.isQueryPublic?.(query) ?? true));
  }

  private async sendRequestImpl(request: Vrx8Request, token: string | undefined): Promise<Vrx8Response> {
    const { method, body, secret, timeout = this.options.timeout } = request;
    const logId = createLogId();
    const startMs = Date.now();
    const response = await httpFetch(
      this.addressOf(request),
      { method, body, headers: headersOf(request, token) },
      { logId, secret, timeout },
    );
    const text = await response.text();
    const receivedMs = Date.now();
    const json = isJsonInResponse(response) && text ? await parseJson(text, request) : undefined;

    const isExpected = response.ok || (request.isRefusalExpected && REFUSAL_STATUSES.includes(response.status));
    const level = isExpected ? LogLevel.DEBUG : LogLevel.ERROR;
    if (level >= Log.level()) {
      const prefix = `${logId} (network ${receivedMs - startMs} ms, parsing ${Date.now() - receivedMs} ms)`;
      const content = secret ? [] : [maskHeaders(headersToObject(response.headers)), json ?? text];
      const message = secret ? 'Got secret response' : 'Got response';
      Log.log(level, TAG, prefix, message, response.status, response.statusText, ...content);
    }

    this.validateResponse(request, response, json);
    return { json, text, headers: response.headers };
  }

  /** Names whoever asks, too. That the viewer's country or group has changed is noticed when the start is confirmed. */
  private describeQuestion(request: Vrx8Request): string {
    const profileId = this.needsToken(request) ? mw.customer.currentProfile?.id : undefined;
    return JSON.stringify([profileId, mw.language.uiLanguage, request.additionalHeaders, this.addressOf(request)]);
  }

  private addressOf({ api, query, queryParams }: Vrx8Request): string {
    if (!this.url) throw new MWError(MWErrorType.ImproperConfiguration, 'url not set');
    const { urlOnly, tenant } = this.options;
    const parts = urlOnly ? [this.url] : [removeTrailingSlash(this.url), api, tenant, query];
    return appendOptionsToUrl(parts.filter(Boolean).join('/'), queryParams);
  }

  private validateResponse(request: Vrx8Request, response: HttpResponse, json: unknown): void {
    if (response.ok) return;
    (request.onInvalidResponse ?? this.options.onInvalidResponse)?.(response, json ?? {});
    throw errorFromStatus(response.status, json);
  }
}

/** All that decides how a start goes on, unlike what a viewer watches or wants to watch. */
function changesAccount({ api, method, query }: Vrx8Request): boolean {
  const isOfAccount = api === Vrx8Service.Accounts || api === Vrx8Service.DeviceManager;
  return isOfAccount && method !== 'GET' && query !== Vrx8Query.CheckPin;
}

function headersOf({ method, body, additionalHeaders }: Vrx8Request, token: string | undefined): HeaderMap {
  const { uiLanguage } = mw.language;
  const isBodyRequest = method === 'DELETE' ? body !== undefined : method !== 'GET';
  const headers: Record<string, string> = {};
  const set = (name: string, value: string | null | undefined) => {
    if (value) headers[name] = value;
  };
  set(RequestHeadersKeys.AcceptLanguage, uiLanguage);
  set(RequestHeadersKeys.XLanguage, uiLanguage);
  set(RequestHeadersKeys.XUserDevice, deviceInfo.deviceType);
  set(RequestHeadersKeys.XUserDomain, getUserDomain());
  set(RequestHeadersKeys.XUserAccountGroups, getUserAccountGroups());
  if (isBodyRequest) set(RequestHeadersKeys.ContentType, ContentTypeValues.ApplicationJson);
  Object.assign(headers, additionalHeaders);
  set(RequestHeadersKeys.XSSession, token);
  set(RequestHeadersKeys.VrxGpsInfo, getGPSInfo());
  return headers;
}

async function parseJson(text: string, request: Vrx8Request): Promise<unknown> {
  try {
    return await parseJsonInSlices(text);
  } catch {
    // The parser's own error is left behind: it quotes the text, which may be secret.
    throw new MWError(MWErrorType.ParsingError, `The answer to ${describe(request)} is not valid JSON`);
  }
}

function isTokenRefused(error: unknown): error is MWError {
  return isErrorOfType(error, MWErrorType.BOInvalidAuthentication);
}

/** Safe to log for any request: parameters, headers and body may hold secrets. */
function describe({ method, api = '', query = '' }: Vrx8Request): string {
  return `${method} ${api}/${query}`;
}
