import { isErrorOfType, MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import type { Fields } from '../../../core/lenient';
import { fieldsOf } from '../../../core/lenient';
import { MINUTE_MS, SECOND_MS } from '../../../core/time';
import { appendOptionsToUrl, removeTrailingSlash } from '../../../core/url';
import { RequestHeadersKeys } from '../../core/http/httpVocabulary';
import type { HeaderMap, JsonRequest } from '../../core/http/JsonRequest';
import { createPromptMaxRetries } from '../../core/http/RetryManager';
import { sendPersistently } from '../../core/http/sendPersistently';
import { QdxAuthServiceName } from '../protocol/vocabulary';
import { fetchAnswer } from './fetchAnswer';
import type { ServiceTokens } from './ServiceTokens';

/** Somebody waits for the answer, and can ask again. */
const QUESTION_TIMEOUT_MS = 15 * SECOND_MS;
/** Whoever gives up sooner doesn't know what has become of it. */
const CHANGE_TIMEOUT_MS = MINUTE_MS;

/**
 * Talks to the portal of the network recordings, or to their search. Whoever asks hears of an outage, and nobody else:
 * all but the recordings goes on.
 */
export class PortalRequester {
  private url = '';

  constructor(
    private readonly tokens: ServiceTokens,
    private readonly getHeaders: () => HeaderMap = () => ({}),
  ) {}

  setUrl(url: string): void {
    this.url = removeTrailingSlash(url);
  }

  /** A token may end before its time. That says nothing about the viewer's sign-in, so another one is tried first. */
  async ask(request: JsonRequest): Promise<Fields> {
    try {
      return await this.send(request);
    } catch (error) {
      if (!isErrorOfType(error, MWErrorType.HttpUnauthorized)) throw error;
      this.tokens.drop(QdxAuthServiceName.NDvrService);
      return this.send(request);
    }
  }

  private async send(request: JsonRequest): Promise<Fields> {
    const token = await this.tokens.get(QdxAuthServiceName.NDvrService);
    const name = `${request.method} ${request.query}`;
    const retryParams = { maxRetries: createPromptMaxRetries() };
    return sendPersistently({ ...request, retryParams, name, send: () => this.sendOnce(request, token) });
  }

  private async sendOnce({ method, query, queryParams, body, secret }: JsonRequest, token: string): Promise<Fields> {
    if (!this.url) throw new MWError(MWErrorType.ImproperConfiguration, 'url not set');
    const headers = { ...this.getHeaders(), [RequestHeadersKeys.XPellagonAuthToken]: token };
    const url = appendOptionsToUrl(`${this.url}/${query}`, queryParams);
    const timeout = method === 'GET' ? QUESTION_TIMEOUT_MS : CHANGE_TIMEOUT_MS;
    try {
      return fieldsOf(
        await fetchAnswer('PellagonPortalRequester', url, { method, body, headers }, { secret, timeout }),
      );
    } catch (error) {
      if (!isErrorOfType(error, MWErrorType.BOInvalidAuthentication)) throw error;
      throw new MWError(MWErrorType.HttpUnauthorized, error.message);
    }
  }
}
