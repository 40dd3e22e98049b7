import type { IncomingHttpHeaders, IncomingMessage } from 'node:http';
import { text as readText } from 'node:stream/consumers';
import { HttpStatus, RequestHeadersKeys } from '../../src/backoffice/core/http/httpVocabulary';
import type { Language } from '../language';
import { LANGUAGES } from '../language';
import { Refusal } from './jsonReply';

/** A request as a value, read to its end. */
export interface OperatorRequest {
  readonly method: string;
  /** As sent: a picture's signature is made over the undecoded text. */
  readonly path: string;
  readonly query: URLSearchParams;
  readonly headers: IncomingHttpHeaders;
  readonly body: string;
}

export type JsonRecord = Readonly<Record<string, unknown>>;

export async function readRequest(incoming: IncomingMessage): Promise<OperatorRequest> {
  return { ...readHead(incoming), body: await readText(incoming) };
}

/** All that there is of a request for a socket. */
export function readHead({ method = 'GET', url = '/', headers }: IncomingMessage): OperatorRequest {
  const [path = '/', ...query] = url.split('?');
  return { method, path, query: new URLSearchParams(query.join('?')), headers, body: '' };
}

export function findHeader(request: OperatorRequest, name: string): string | undefined {
  return request.headers[name.toLowerCase()]?.toString();
}

/** English where the language asked for is none of the operator's. */
export function languageOf(request: OperatorRequest): Language {
  const asked =
    request.query.get('language') ||
    findHeader(request, RequestHeadersKeys.XLanguage) ||
    findHeader(request, RequestHeadersKeys.AcceptLanguage);
  return LANGUAGES.find((language) => asked?.startsWith(language)) ?? 'en';
}

/** A list may be sent as one value with commas or by repeating the name. */
export function listParameter(query: URLSearchParams, name: string): string[] {
  return query
    .getAll(name)
    .flatMap((value) => value.split(','))
    .filter(Boolean);
}

export function isRecord(value: unknown): value is JsonRecord {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

export function jsonBodyOf(request: OperatorRequest): JsonRecord {
  let body: unknown;
  try {
    body = JSON.parse(request.body);
  } catch {
    throw new Refusal(HttpStatus.BadRequest, 'The body is not JSON');
  }
  if (!isRecord(body)) throw new Refusal(HttpStatus.BadRequest, 'The body is not a record');
  return body;
}

export function requireTexts(value: unknown, name: string): string[] {
  if (!Array.isArray(value)) throw new Refusal(HttpStatus.BadRequest, `${name}: expected a list`);
  return value.map((item) => requireText(item, name));
}

export function optionalText(value: unknown): string | undefined {
  return typeof value === 'string' && value !== '' ? value : undefined;
}

export function requireText(value: unknown, name: string): string {
  if (typeof value === 'string' && value !== '') return value;
  throw new Refusal(HttpStatus.BadRequest, `${name}: expected a text`);
}
