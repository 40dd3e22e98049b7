import { randomBetween } from './random';
import { startTimer } from './timers';

/**
 * Like `setInterval`, but with a first wait that is up to half shorter: what begins on all devices together, as after an
 * outage, doesn't keep that step for hours. Answers the way out.
 */
export function startSpreadInterval(callback: () => void, ms: number): () => void {
  let interval: ReturnType<typeof setInterval> | undefined;
  const cancelFirst = startTimer(randomBetween(ms / 2, ms), () => {
    interval = setInterval(callback, ms);
    callback();
  });
  return () => {
    cancelFirst();
    clearInterval(interval);
  };
}
