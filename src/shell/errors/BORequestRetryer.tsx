import { useEffect, useRef, useState } from 'react';
import type { BOUserActionRequiredPayload } from '../../backoffice/core/backOfficeEvents';
import { BackOfficeEvent } from '../../backoffice/core/backOfficeEvents';
import type { MWErrorType } from '../../core/errorTypes';
import { laterCode } from '../../core/loadCode';
import { mw } from '../../core/mw';
import { MINUTE_MS } from '../../core/time';
import { AutoRetry } from '../../platform/AutoRetry';
import { useEventListener } from '../../ui/foundation/hooks/useEventListener';
import { useFunction } from '../../ui/foundation/hooks/useFunction';
import { useLazyValue } from '../../ui/foundation/hooks/useLazyValue';
import { zorvanLazy } from '../../ui/kit/zorvanLazy';

/** Work in the background sends its requests every few seconds during an outage, and none may ask each time. */
const QUIET_AFTER_REFUSAL_MS = 5 * MINUTE_MS;
/** Long enough to read the question, which comes back if the trouble isn't over. */
const PATIENCE_MS = MINUTE_MS;

export const RetryQuestion = zorvanLazy(async () => (await import('./RetryQuestion')).RetryQuestion, null);
laterCode(RetryQuestion.preload);

/**
 * Asks whether requests that failed at the sign-in service should be sent again. One answer goes to all that wait. Where
 * nobody gives one, such as at night, they are. Orders aren't: nobody may be charged for what they gave up hours ago.
 */
export function BORequestRetryer() {
  const waiting = useRef<BOUserActionRequiredPayload[]>([]);
  const quietUntilMs = useRef(0);
  const [errorType, setErrorType] = useState<MWErrorType>();
  const autoRetry = useLazyValue(
    () =>
      new AutoRetry(
        () => answer('resolve', false),
        () => PATIENCE_MS,
      ),
  );

  const ask = (request: BOUserActionRequiredPayload) => {
    if (performance.now() < quietUntilMs.current) return request.reject();
    if (waiting.current.length === 0) autoRetry.schedule();
    waiting.current.push(request);
    setErrorType((shown) => shown ?? request.errorType);
  };
  const answer = useFunction((verdict: 'resolve' | 'reject', isByViewer = true) => {
    autoRetry.cancel();
    setErrorType(undefined);
    quietUntilMs.current = verdict === 'reject' ? performance.now() + QUIET_AFTER_REFUSAL_MS : 0;
    for (const request of waiting.current.splice(0)) {
      request[request.needsViewer && !isByViewer ? 'reject' : verdict]();
    }
  });

  useEventListener(BackOfficeEvent.UserActionRequired, ask, mw.bo);
  useEffect(() => () => answer('reject'), [answer]);

  if (errorType === undefined) return null;
  return <RetryQuestion errorType={errorType} onRetry={() => answer('resolve')} onGiveUp={() => answer('reject')} />;
}
