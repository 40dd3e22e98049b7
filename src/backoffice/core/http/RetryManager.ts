import { isErrorOfType } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { SECOND_MS } from '../../../core/time';
import { delay } from '../../../core/timers';

export interface RetryParams<Result = unknown> {
  readonly try: () => Promise<Result>;
  readonly isRetryNeeded: (error: unknown) => boolean;
  /** How many retries such a failure allows in all. */
  readonly maxRetries: (error: unknown) => number;
  /** The milliseconds to wait before a retry; they are numbered from 1. */
  readonly retryPeriod: (retryNumber: number, error: unknown) => number;
  /** Its rejection ends the attempts. */
  readonly beforeRetry?: (error: unknown) => Promise<void> | void;
  /** Follows each failed attempt. Its rejection ends the attempts. */
  readonly onError?: (error: unknown) => Promise<void> | void;
  readonly onMaxRetryExceeded?: (error: unknown) => void;
  /** Sees the final failure. When it resolves, the attempts start afresh; its rejection is the outcome. */
  readonly shouldRunAgain?: (error: unknown) => Promise<void>;
}

const STANDARD_MAX_RETRIES = 3;
const VIEWER_PATIENCE_MS = 10 * SECOND_MS;
const FIRST_RETRY_PERIOD_MS = 300;

/** Nobody has answered, though there is a network. */
export function isAnswerLost(error: unknown): boolean {
  return isErrorOfType(error, MWErrorType.HttpTimeout, MWErrorType.NetworkRequestFailed);
}

export function maxRetries(): number {
  return STANDARD_MAX_RETRIES;
}

/**
 * For one request that a viewer waits for, made when it is sent. Its time-out may be a minute, and nobody should have to
 * wait for four of them.
 */
export function createPromptMaxRetries(): () => number {
  const endMs = Date.now() + VIEWER_PATIENCE_MS;
  return () => (Date.now() < endMs ? STANDARD_MAX_RETRIES : 0);
}

/**
 * Doubles three times at most, so that three retries take about two seconds at the longest. The random half keeps the
 * devices that lost a server together from coming back together.
 */
export function randomizedRetryPeriod(retryNumber: number): number {
  const longestMs = FIRST_RETRY_PERIOD_MS * 2 ** Math.min(retryNumber - 1, 3);
  return (longestMs * (1 + Math.random())) / 2;
}

export class RetryManager<Result> {
  constructor(private readonly params: RetryParams<Result>) {}

  async try(): Promise<Result> {
    for (;;) {
      try {
        return await this.runAttempts();
      } catch (error) {
        if (!this.params.shouldRunAgain) throw error;
        await this.params.shouldRunAgain(error);
      }
    }
  }

  private async runAttempts(): Promise<Result> {
    const { params } = this;
    for (let retryNumber = 1; ; retryNumber++) {
      try {
        return await params.try();
      } catch (error) {
        await params.onError?.(error);
        if (!params.isRetryNeeded(error)) throw error;
        if (retryNumber > params.maxRetries(error)) {
          params.onMaxRetryExceeded?.(error);
          throw error;
        }
        await params.beforeRetry?.(error);
        await delay(params.retryPeriod(retryNumber, error));
      }
    }
  }
}
