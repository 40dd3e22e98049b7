import type { Unsubscribe } from '../../../core/EventEmitter';
import { mw } from '../../../core/mw';
import { MWEvent } from '../../../core/mwEvents';
import { doNothing } from '../../../core/stableDefaults';
import { startTimer } from '../../../core/timers';

/** A sign-in that takes longer finds the stream running, and starts it once more. */
const RENEWAL_PATIENCE_MS = 5000;

/**
 * For a viewer who is back in the application. Where each return signs in anew, what starts before that would have to
 * start again. Answers how to call it off.
 */
export function afterReturn(start: () => void): Unsubscribe {
  if (!mw.configuration.isLoginSessionRenewEnabled) {
    start();
    return doNothing;
  }
  const cancel = () => {
    for (const cancelWait of waits) cancelWait();
  };
  const go = () => {
    cancel();
    start();
  };
  const waits = [mw.on(MWEvent.AppStateActiveHandled, go), startTimer(RENEWAL_PATIENCE_MS, go)];
  return cancel;
}
