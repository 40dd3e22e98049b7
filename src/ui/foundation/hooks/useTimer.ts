import { startTimer } from '../../../core/timers';
import { useLazyValue } from './useLazyValue';
import { useUnmountEffect } from './useUnmountEffect';
import { useUnmounted } from './useUnmounted';

/** One timer of any length, which ends with the component. Setting it replaces the pending one. */
export function useTimer() {
  const unmounted = useUnmounted();
  const timer = useLazyValue(() => {
    let cancel: (() => void) | undefined;
    return {
      setTimer(callback: () => void, delayMs: number): void {
        cancel?.();
        cancel = startTimer(delayMs, () => unmounted.current || callback());
      },
      clearTimer: (): void => cancel?.(),
    };
  });
  useUnmountEffect(timer.clearTimer);
  return timer;
}
