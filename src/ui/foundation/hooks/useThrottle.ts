import { useRef } from 'react';
import { useFunction } from './useFunction';
import { useTimer } from './useTimer';

const defaultThrottle = 100;

/**
 * Runs the callback at once, and then not again for `intervalMs`. Calls in between are dropped, so that nothing moves
 * after a key is released; with `trailing` the last of them runs when the interval ends, as a slider's value must.
 */
export function useThrottle<Values extends unknown[], Result>(
  callback: (...values: Values) => Result,
  intervalMs = defaultThrottle,
  { trailing = false } = {},
): (...values: Values) => Result | undefined {
  const restUntilMs = useRef(-Infinity);
  const { setTimer, clearTimer } = useTimer();

  const run = useFunction((...values: Values) => {
    clearTimer();
    restUntilMs.current = performance.now() + intervalMs;
    return callback(...values);
  });
  return useFunction((...values: Values): Result | undefined => {
    const leftMs = restUntilMs.current - performance.now();
    if (leftMs <= 0) return run(...values);
    if (trailing) setTimer(() => run(...values), leftMs);
    return undefined;
  });
}
