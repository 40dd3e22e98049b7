import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import type { QueryParams } from '../../../core/url';
import type { HttpResponse } from '../../../platform/http';
import type { AnswerSubject } from '../lastAnswers';
import type { Endpoint, PathParameter } from './endpoint';
import type { Persistence } from './sendPersistently';

export type HeaderMap = Readonly<Record<string, string>>;

/** To the JSON back office, or to one of the services that share its conventions. */
export interface JsonRequest extends Persistence {
  readonly api?: string;
  readonly method: Endpoint['method'];
  /** The path under the tenant, encoded. */
  readonly query?: string;
  /** For the log, in place of a `query` that holds a secret. */
  readonly shownQuery?: string;
  readonly queryParams?: QueryParams;
  /** Already serialised. */
  readonly body?: string;
  /** Sent with every method. */
  readonly additionalHeaders?: HeaderMap;
  /** The request or its answer carries credentials, tokens or PINs, and stays out of the log. */
  readonly secret?: boolean;
  /** What its answer tells about, where the next start begins with that. */
  readonly keptAs?: AnswerSubject;
  /** In milliseconds. */
  readonly timeout?: number;
  /** Sees a failed status first and may throw its own error. */
  readonly onInvalidResponse?: (response: HttpResponse, body: unknown) => void;
}

/** A list becomes one segment, its items joined by commas. */
type PathValues<Path extends string> = Readonly<Record<PathParameter<Path>, string | readonly string[]>>;

/** The start of every builder: service, method and path from the endpoint table, with the parameters filled in. */
export function requestTo<Path extends string>(endpoint: Endpoint<Path>, values: PathValues<Path>): JsonRequest {
  const query = endpoint.path.replace(/:(\w+)/g, (_, name: PathParameter<Path>) => encodeSegment(values[name]));
  const { api, method, keptAs } = endpoint;
  return { api, method, query, ...(keptAs && { keptAs }) };
}

/** For what the viewer has typed. A failing server may quote the path in its answer, so that stays out of the log, too. */
export function secretPathTo<Path extends string>(endpoint: Endpoint<Path>, values: PathValues<Path>): JsonRequest {
  return { ...requestTo(endpoint, values), shownQuery: endpoint.path, secret: true };
}

export function withBody(request: JsonRequest, json: object): JsonRequest {
  return { ...request, body: JSON.stringify(json) };
}

export function withSecretBody(request: JsonRequest, json: object): JsonRequest {
  return { ...withBody(request, json), secret: true };
}

/** For secrets that begin a payment, send a mail or use up a code: whatever has become of the first, a second would harm. */
export function onlyOnce(endpoint: Endpoint, secrets: object): JsonRequest {
  return { ...withSecretBody(requestTo(endpoint, {}), secrets), doNotRepeat: true };
}

// Ids and slugs come from outside, some through links: none of them may lead to another path.
export function encodeSegment(value: string | readonly string[]): string {
  const segment = (typeof value === 'string' ? [value] : value).map(encodeURIComponent).join(',');
  if (/^\.{0,2}$/.test(segment)) throw new MWError(MWErrorType.InvalidParameter, `"${segment}" is no path segment`);
  return segment;
}
