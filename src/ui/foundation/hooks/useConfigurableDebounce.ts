import { Timer } from '../../../core/Timer';
import { useDisposableCallback } from './useDisposableCallback';
import { useLazyValue } from './useLazyValue';
import { useUnmountEffect } from './useUnmountEffect';

/** Runs the first call of a burst (`leading`), the last (`trailing`), or both. The first render's settings hold. */
export function useConfigurableDebounce<Values extends unknown[]>(
  callback: (...values: Values) => void,
  waitMs: number,
  { leading = false, trailing = true } = {},
) {
  const latest = useDisposableCallback(callback);
  const debounced = useLazyValue(() => {
    const burst = new Timer();
    const call = (...values: Values): void => {
      const runsNow = leading && !burst.isRunning();
      burst.start(() => trailing && !runsNow && latest(...values), waitMs);
      if (runsNow) latest(...values);
    };
    call.cancel = () => burst.stop();
    return call;
  });
  useUnmountEffect(debounced.cancel);
  return debounced;
}
