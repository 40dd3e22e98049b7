import type { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import type { HttpRequest } from '../../../platform/http';
import { assertNoPage, errorFromStatus } from '../../core/http/errorFromStatus';
import type { HttpFetchOptions } from '../../core/http/httpFetch';
import { httpFetch, isJsonInResponse } from '../../core/http/httpFetch';
import { createLogId, logAnswer } from '../../core/http/httpLog';
import { HttpStatus } from '../../core/http/httpVocabulary';
import { retype } from '../../core/retype';

/** The JSON of the answer, or nothing where it is none. A failed status rejects with the error that it stands for. */
export async function fetchAnswer(
  tag: string,
  url: string,
  request: HttpRequest,
  options: Pick<HttpFetchOptions, 'secret' | 'timeout'>,
): Promise<unknown> {
  const logId = createLogId();
  const startMs = Date.now();
  const response = await httpFetch(url, request, { ...options, logId });
  const text = await response.text();
  const receivedMs = Date.now();
  const json = isJsonInResponse(response) ? parse(text) : undefined;
  logAnswer(tag, response, json ?? text, { ...options, logId, startMs, receivedMs, isExpected: response.ok });
  if (!response.ok) throw readFailure(response.status, json);
  assertNoPage(text);
  return json;
}

function readFailure(status: number, json: unknown): MWError {
  const failure = errorFromStatus(status, json);
  // The cause stays within: it tells that a purchase may have been made all the same.
  return status === HttpStatus.BadRequest ? retype(failure, MWErrorType.HttpBadRequest) : failure;
}

function parse(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    // Whoever asked finds nothing in it, and says so. The parser's own error quotes the text, which may be secret.
    return undefined;
  }
}
