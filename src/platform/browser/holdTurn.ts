import { doNothing } from '../../core/stableDefaults';
import { SECOND_MS } from '../../core/time';
import { startTimer } from '../../core/timers';

const PATIENCE_MS = 10 * SECOND_MS;

/**
 * Waits until no other tab has the turn of that name. Answers how to end it, or nothing where another one keeps it for
 * long. An engine that is too old for that lets everybody have it.
 */
export function holdTurn(name: string): Promise<(() => void) | undefined> {
  if (!navigator.locks) return Promise.resolve(doNothing);
  const waiting = new AbortController();
  const stopTimer = startTimer(PATIENCE_MS, () => waiting.abort());
  return new Promise((resolve) => {
    const hold = () => {
      stopTimer();
      return new Promise<void>((end) => resolve(end));
    };
    navigator.locks
      .request(`zorvan-${name}`, { signal: waiting.signal }, hold)
      .catch(() => resolve(waiting.signal.aborted ? undefined : doNothing));
  });
}
