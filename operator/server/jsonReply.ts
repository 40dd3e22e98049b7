import { STATUS_CODES } from 'node:http';
import { ContentTypeValues, HttpStatus, RequestHeadersKeys } from '../../src/backoffice/core/http/httpVocabulary';
import type { Reply } from '../reply';

export const JSON_HEADERS = {
  [RequestHeadersKeys.ContentType]: `${ContentTypeValues.ApplicationJson}; charset=utf-8`,
  [RequestHeadersKeys.CacheControl]: 'no-store',
};

/** Nothing to say is answered with 204. */
export function jsonReply(json: unknown, status: number = HttpStatus.Ok): Reply {
  if (json === undefined) return { status: HttpStatus.NoContent };
  return { status, headers: JSON_HEADERS, body: JSON.stringify(json) };
}

/** The back office's readers find the code in `errors`, those of the sign-in service in `error`. */
export function errorReply(status: number, message: string, errorCode?: string, details?: object): Reply {
  const errors = errorCode ? [{ errorCode }] : [];
  const error = errorCode ?? STATUS_CODES[status];
  return jsonReply({ message, error, status, statusCode: status, errors, ...details }, status);
}

/** Thrown by whatever finds that a request can't be granted; the gateway makes the error answer of it. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    message: string,
    readonly errorCode?: string,
    /** Laid over the members of the usual error body. */
    readonly details?: object,
  ) {
    super(message);
  }
}

export function orNotFound<Value>(value: Value | undefined, what: string): Value {
  if (value === undefined) throw new Refusal(HttpStatus.NotFound, `No such ${what}`);
  return value;
}
