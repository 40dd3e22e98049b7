import type { EventEmitter } from '../../../core/EventEmitter';
import type { MWError } from '../../../core/errors';
import { isErrorOfType } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { Log, LogLevel } from '../../../core/log';
import { mw } from '../../../core/mw';
import type { BOEvents } from '../backOfficeEvents';
import { BOEvent } from '../backOfficeEvents';
import { boProxy } from '../boProxy';
import { isUnreachableError } from '../errorKinds';
import { createTokenSource, waitForUserActionIfNeeded } from '../session';
import type { RetryParams } from './RetryManager';
import { isAnswerLost, maxRetries, RetryManager, randomizedRetryPeriod } from './RetryManager';

const TAG = 'sendPersistently';

/** An unknown one is a refusal in a good answer, whose reason only the caller can read. */
const REFUSAL_TYPES = [MWErrorType.HttpForbidden, MWErrorType.SSOAuthorizationPending, MWErrorType.UnknownError];

const isTokenRefused = (error: unknown): error is MWError => isErrorOfType(error, MWErrorType.BOInvalidAuthentication);

const isRetryNeeded = (error: unknown) => isTokenRefused(error) || isAnswerLost(error);

function maxRetriesAfter(error: unknown): number {
  // Without another try the first token that is withdrawn early would end the session.
  if (isTokenRefused(error)) return Math.max(1, mw.configuration.ssoTokenMaxRetries);
  // A server that is overloaded still works on what nobody waits for any more.
  return isErrorOfType(error, MWErrorType.HttpTimeout) ? 1 : maxRetries();
}

export interface Persistence {
  /**
   * Sending it twice would do it twice, as with an order or a payment. Whatever `retryParams` say, it is sent again
   * only after a 401, which proves that nothing was done.
   */
  readonly doNotRepeat?: boolean;
  /** It may end the session, whose loss is then its success: only the caller hears of it. */
  readonly endsSession?: boolean;
  /** "Forbidden" or "not yet" is one of its ordinary answers: it still rejects, but is not logged as an error. */
  readonly isRefusalExpected?: boolean;
  readonly retryParams?: Partial<RetryParams>;
}

interface PersistentRequest<Answer> extends Persistence {
  /** For the log, which may hold no secret. */
  readonly name: string;
  /** One attempt. A refused token must reject with `BOInvalidAuthentication`. */
  send(token: string | undefined): Promise<Answer>;
}

/**
 * Sends a request until it is answered or there is no hope. With an adapter it acts for the viewer who is signed in: it
 * gets the token and withdraws one that is refused, the adapter hears of an outage or of a lost session, and the viewer
 * is asked whether to try again while the sign-in service is down.
 */
export async function sendPersistently<Answer>(
  { name, send, doNotRepeat, endsSession, isRefusalExpected, retryParams }: PersistentRequest<Answer>,
  adapter?: Pick<EventEmitter<BOEvents>, 'notify'>,
): Promise<Answer> {
  const tellOfLostSession = (error: MWError) => {
    if (!endsSession) adapter?.notify(BOEvent.BOUnauthorized, error);
  };
  const getToken = createTokenSource(tellOfLostSession);
  let token: string | undefined;
  const noteFailure = (outcome: string) => (error: unknown) => {
    Log.error(TAG, outcome, name, error);
    if (token !== undefined && isTokenRefused(error)) boProxy.sso.invalidateToken(token);
  };
  try {
    return await new RetryManager<Answer>({
      isRetryNeeded,
      maxRetries: maxRetriesAfter,
      beforeRetry: noteFailure('Trying again'),
      onMaxRetryExceeded: noteFailure('Giving up'),
      ...retryParams,
      // A new token is there at once, however long the caller would wait for the service itself.
      retryPeriod: (retryNumber, error) => {
        const getPeriod = isTokenRefused(error) ? undefined : retryParams?.retryPeriod;
        return (getPeriod ?? randomizedRetryPeriod)(retryNumber, error);
      },
      ...(doNotRepeat && { isRetryNeeded: isTokenRefused }),
      try: async () => {
        if (adapter) token = await getToken();
        return send(token);
      },
      shouldRunAgain: (error) =>
        adapter ? waitForUserActionIfNeeded(error, adapter, doNotRepeat) : Promise.reject(error),
    }).try();
  } catch (error) {
    const isExpected = isRefusalExpected && isErrorOfType(error, ...REFUSAL_TYPES);
    Log.log(isExpected ? LogLevel.INFO : LogLevel.ERROR, TAG, 'No answer to', name, error);
    if (isUnreachableError(error)) adapter?.notify(BOEvent.BOUnavailable, error);
    if (isTokenRefused(error)) tellOfLostSession(error);
    throw error;
  }
}
