import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import type { Fields } from '../../../core/lenient';
import { fieldsOf } from '../../../core/lenient';
import { Log } from '../../../core/log';
import type { HttpRequest } from '../../../platform/http';
import { httpFetch, isUnavailableErrorCode } from '../../core/http/httpFetch';
import { HttpStatus } from '../../core/http/httpVocabulary';
import {
  createPromptMaxRetries,
  isAnswerLost,
  RetryManager,
  randomizedRetryPeriod,
} from '../../core/http/RetryManager';
import { ssoRequestTimeout } from '../../core/sso/QuorinSSOAdapter';

const TAG = 'PellagonSSOAdapter';

/** To the portal, or to the command service for its session. All of it is secret. `name` is for the log. */
export async function sendSignInRequest(name: string, url: string, request: HttpRequest): Promise<Fields> {
  const noteFailure = (error: unknown) => Log.error(TAG, 'retry sendRequest:', name, error);
  return new RetryManager({
    try: () => sendOnce(name, url, request),
    isRetryNeeded: isAnswerLost,
    maxRetries: createPromptMaxRetries(),
    retryPeriod: randomizedRetryPeriod,
    beforeRetry: noteFailure,
    onMaxRetryExceeded: noteFailure,
  }).try();
}

async function sendOnce(name: string, url: string, request: HttpRequest): Promise<Fields> {
  const response = await httpFetch(url, request, { secret: true, timeout: ssoRequestTimeout });
  if (response.status !== HttpStatus.Ok) {
    Log.error(TAG, 'sendRequest:', name, response.status, response.statusText);
    throw new MWError(typeOfStatus(response.status), `${name} was refused`);
  }
  try {
    return fieldsOf(JSON.parse(await response.text()));
  } catch {
    // The parser's own error is left behind: it quotes the text, which is secret.
    throw new MWError(MWErrorType.SSOUnavailableError, `The answer to ${name} is not valid JSON`);
  }
}

function typeOfStatus(status: number): MWErrorType {
  if (status === HttpStatus.Unauthorized) return MWErrorType.SSOUnauthorized;
  if (isUnavailableErrorCode(status)) return MWErrorType.SSOUnavailableError;
  return status === HttpStatus.BadRequest ? MWErrorType.SSOBadRequest : MWErrorType.SSOUnknownError;
}
