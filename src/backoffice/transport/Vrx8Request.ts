import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import type { QueryParams } from '../../core/url';
import type { HttpResponse } from '../../platform/http';
import type { RetryParams } from '../core/http/RetryManager';
import type { Endpoint, PathParameter } from './protocol/endpoints';

export type HeaderMap = Readonly<Record<string, string>>;

export interface Vrx8Request {
  readonly api?: string;
  readonly method: Endpoint['method'];
  /** The path under the tenant, encoded. */
  readonly query?: string;
  readonly queryParams?: QueryParams;
  /** Already serialised. */
  readonly body?: string;
  /** Sent with every method. */
  readonly additionalHeaders?: HeaderMap;
  /** Sent instead of the token of the viewer who is signed in. */
  readonly token?: string;
  readonly useSSOToken?: boolean;
  /** The request or its answer carries credentials, tokens or PINs, and stays out of the log. */
  readonly secret?: boolean;
  /**
   * Sending it twice would do it twice, as with an order or a payment. Whatever `retryParams` say, it is sent again
   * only after a 401, which proves that nothing was done.
   */
  readonly doNotRepeat?: boolean;
  /** The next start begins with its answer. */
  readonly isKept?: boolean;
  /** "Forbidden" or "not yet" is one of its ordinary answers: it still rejects, but is not logged as an error. */
  readonly isRefusalExpected?: boolean;
  /** In milliseconds. */
  readonly timeout?: number;
  readonly retryParams?: Partial<RetryParams>;
  /** Sees a failed status first and may throw its own error. */
  readonly onInvalidResponse?: (response: HttpResponse, body: unknown) => void;
}

/** Requests that never carry a token. Without `isQueryPublic` it means the whole service. */
export interface PublicEndpoint {
  readonly api: string;
  readonly isQueryPublic?: (query: string) => boolean;
}

/** A list becomes one segment, its items joined by commas. */
type PathValues<Path extends string> = Readonly<Record<PathParameter<Path>, string | readonly string[]>>;

/** The start of every builder: service, method and path from the endpoint table, with the parameters filled in. */
export function requestTo<Path extends string>(endpoint: Endpoint<Path>, values: PathValues<Path>): Vrx8Request {
  const query = endpoint.path.replace(/:(\w+)/g, (_, name: PathParameter<Path>) => encodeSegment(values[name]));
  const { api, method, isKept } = endpoint;
  return { api, method, query, ...(isKept && { isKept }) };
}

export function withBody(request: Vrx8Request, json: object): Vrx8Request {
  return { ...request, body: JSON.stringify(json) };
}

export function withSecretBody(request: Vrx8Request, json: object): Vrx8Request {
  return { ...withBody(request, json), secret: true };
}

// Ids and slugs come from outside, some through links: none of them may lead to another path.
export function encodeSegment(value: string | readonly string[]): string {
  const segment = (typeof value === 'string' ? [value] : value).map(encodeURIComponent).join(',');
  if (/^\.{0,2}$/.test(segment)) throw new MWError(MWErrorType.InvalidParameter, `"${segment}" is no path segment`);
  return segment;
}
