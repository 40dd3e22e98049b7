import { useRef } from 'react';
import { useFunction } from './useFunction';
import { useTimer } from './useTimer';
import { useUnmountEffect } from './useUnmountEffect';

export const defaultThrottle = 100;

/**
 * Runs the callback at once, and then not again for `intervalMs`. Calls in between are dropped, so that nothing moves
 * after a key is released; with `trailing` the last of them runs when the interval ends, as a slider's value must.
 */
export function useThrottle<Values extends unknown[], Result>(
  callback: (...values: Values) => Result,
  intervalMs = defaultThrottle,
  { trailing = false } = {},
): (...values: Values) => Result | undefined {
  const rest = useRef<{ missed?: Values }>(undefined);
  const { setTimer } = useTimer();

  const throttled = useFunction((...values: Values): Result | undefined => {
    if (rest.current) {
      rest.current.missed = values;
      return undefined;
    }
    if (intervalMs > 0) {
      rest.current = {};
      setTimer(() => {
        const missed = rest.current?.missed;
        rest.current = undefined;
        if (trailing && missed) throttled(...missed);
      }, intervalMs);
    }
    return callback(...values);
  });
  // React also runs the cleanups of what it keeps, as when code is reloaded: a rest without its timer never ends.
  useUnmountEffect(() => {
    rest.current = undefined;
  });
  return throttled;
}
