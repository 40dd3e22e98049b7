/*
 * Ties one timer to a component: it starts on mount unless `runOnMount` is false, and stops on
 * unmount. The timer and its methods are made once, and reach the latest callback and period
 * through stable functions.
 */
import { Timer } from '../../../core/Timer';
import { useEffectOnce } from './useEffectOnce';
import { useFunction } from './useFunction';
import { useLazyValue } from './useLazyValue';
import { useUnmounted } from './useUnmounted';

/** A changed period holds from the next `startInterval`; one of 0 or less starts nothing. */
export function useInterval(callback: () => void, periodMs: number, { runOnMount = true } = {}) {
  const tick = useFunction(callback);
  const getPeriodMs = useFunction(() => periodMs);
  const unmounted = useUnmounted();
  const interval = useLazyValue(() => {
    const timer = new Timer(true);
    return {
      startInterval(): void {
        // Stopped before the period is checked, so that a restart with a period of 0 leaves
        // nothing running.
        timer.stop();
        // A start after the unmount would have no cleanup left to stop it.
        if (getPeriodMs() > 0 && !unmounted.current) timer.start(tick, getPeriodMs());
      },
      stopInterval: (): void => timer.stop(),
      isIntervalRunning: (): boolean => timer.isRunning(),
    };
  });
  useEffectOnce(() => {
    if (runOnMount) interval.startInterval();
    return interval.stopInterval;
  });
  return interval;
}
