import { MWError } from '../../../../core/errors';
import { MWErrorType } from '../../../../core/errorTypes';
import { Log } from '../../../../core/log';
import { removeTrailingSlash } from '../../../../core/url';
import { readRecord } from '../../../../core/wire';
import { httpFetch } from '../../http/httpFetch';
import { HttpStatus } from '../../http/httpVocabulary';
import { encodeSegment } from '../../http/JsonRequest';
import { isAnswerLost, maxRetries, RetryManager, randomizedRetryPeriod } from '../../http/RetryManager';

const TAG = 'SSOStbSessionService';

export interface ResetStatus {
  /** The operator has marked the box to sign in afresh. */
  readonly resetStatus: boolean;
}

export class SSOStbSessionService {
  constructor(private readonly serviceUrl: string) {}

  getResetStatus(serialNumber: string): Promise<ResetStatus> {
    return new RetryManager({
      try: () => this.fetchResetStatus(serialNumber),
      maxRetries,
      isRetryNeeded: isAnswerLost,
      retryPeriod: randomizedRetryPeriod,
      beforeRetry: (error) => Log.debug(TAG, 'getResetStatus: request retry failed', error),
      onMaxRetryExceeded: (error) => Log.debug(TAG, 'getResetStatus: request max retries exceeded', error),
    }).try();
  }

  private async fetchResetStatus(serialNumber: string): Promise<ResetStatus> {
    const response = await httpFetch(`${removeTrailingSlash(this.serviceUrl)}/reset/${encodeSegment(serialNumber)}`);
    switch (response.status) {
      case HttpStatus.Ok:
        return {
          resetStatus: readRecord(JSON.parse(await response.text()), 'reset').optionalFlag('resetStatus') ?? false,
        };
      case HttpStatus.RequestTimeout:
        throw new MWError(MWErrorType.HttpTimeout);
      case HttpStatus.BadRequest:
        throw new MWError(MWErrorType.HttpBadRequest);
      default:
        throw new MWError(MWErrorType.SSOUnknownError, `Unexpected response status ${response.status}`);
    }
  }
}
