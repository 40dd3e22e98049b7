/*
 * Asks a location service for the viewer's country and returns its code, or null. `request` makes
 * one attempt and turns a bad status into a typed error, `requestWithRetries` repeats attempts
 * whose answer was lost, and `fetchCountryCode` checks the code and absorbs what still fails.
 */
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { fieldsOf } from '../../../core/lenient';
import { Log } from '../../../core/log';
import { httpFetch } from '../http/httpFetch';
import { createLogId } from '../http/httpLog';
import { ContentTypeValues, HttpMethods, HttpStatus, RequestHeadersKeys } from '../http/httpVocabulary';
import { isAnswerLost, maxRetries, RetryManager, randomizedRetryPeriod } from '../http/RetryManager';
import { getGPSInfo } from './nativeLocationModule';

const TAG = 'SSOLocationService';

/** Never rejects: every failure is logged and answers null. */
export async function fetchCountryCode(url: string): Promise<string | null> {
  Log.debug(TAG, `Fetching country code. Url: ${url}`);
  try {
    const code = fieldsOf(await requestWithRetries(url)).geo_code;
    // A number such as 972 is refused rather than converted, and ends as null through the `catch`
    // below.
    if (typeof code !== 'string') throw new MWError(MWErrorType.SSOInvalidResponse, 'geo_code: expected a text');
    Log.debug(TAG, `Fetched country code: ${code}`);
    return code;
  } catch (error) {
    Log.error(TAG, 'Error while fetching country code:', error);
    return null;
  }
}

async function requestWithRetries(url: string): Promise<unknown> {
  try {
    // A refusal is final, while a lost connection or a 408 is tried again.
    return await new RetryManager({
      try: () => request(url),
      maxRetries,
      retryPeriod: randomizedRetryPeriod,
      isRetryNeeded: isAnswerLost,
      beforeRetry: (error) => Log.error(TAG, 'Retry sendRequest failed', error),
      onMaxRetryExceeded: (error) => Log.error(TAG, 'Retry sendRequest undone: max retries exceeded', error),
    }).try();
  } catch (error) {
    Log.error(TAG, 'SendRequest: httpFetch failed', error);
    throw error;
  }
}

async function request(url: string): Promise<unknown> {
  // Read for each attempt, so a retry carries the position known by then. Without a position the
  // header is left out, as spreading `undefined` adds nothing.
  const position = getGPSInfo();
  const headers = {
    [RequestHeadersKeys.ContentType]: ContentTypeValues.ApplicationUrlEncoded,
    ...(position && { [RequestHeadersKeys.VrxGpsInfo]: position }),
  };
  Log.debug(TAG, 'Request headers:', headers);

  const logId = createLogId();
  const response = await httpFetch(url, { method: HttpMethods.GET, headers }, { logId });
  // Only 200 is read; another 2xx status counts as a failure below. Broken JSON throws here and is
  // not retried.
  if (response.status === HttpStatus.Ok) return JSON.parse(await response.text());

  Log.error(TAG, logId, 'Request response:', response.status, response.statusText);
  if (response.status === HttpStatus.BadRequest) {
    Log.error(TAG, 'Bad request to SSO, Vrx-Gps-Info header format is invalid');
    throw new MWError(MWErrorType.SSOVrxGpsInfoHeaderInvalidFormat);
  }
  // The error type decides about another try: 408 becomes a timeout, which is repeated, whereas
  // 500 becomes an unknown error and ends after one request.
  throw new MWError(
    response.status === HttpStatus.RequestTimeout ? MWErrorType.HttpTimeout : MWErrorType.SSOUnknownError,
  );
}
