import { startTimer } from '../../../core/timers';
import { useChangeEffect } from './useChangeEffect';
import { useFunction } from './useFunction';
import { useLazyValue } from './useLazyValue';
import { useUnmountEffect } from './useUnmountEffect';

interface Waiter<Value> {
  readonly target: Value;
  readonly resolve: () => void;
  cancelTimeout?: () => void;
}

/**
 * `waitFor` resolves when the value next changes to the target, so test the present value first. When the time is up
 * it rejects, with no reason; without a time it waits for ever.
 */
export function useWaitForStateChange<Value>(value: Value, defaultTimeoutMs?: number) {
  const waiters = useLazyValue(() => new Set<Waiter<Value>>());

  useChangeEffect(() => {
    for (const waiter of waiters) {
      if (waiter.target !== value) continue;
      waiters.delete(waiter);
      waiter.cancelTimeout?.();
      waiter.resolve();
    }
  }, [value]);
  useUnmountEffect(() => {
    for (const waiter of waiters) waiter.cancelTimeout?.();
  });

  return useFunction(
    (target: Value, timeoutMs: number | undefined = defaultTimeoutMs) =>
      new Promise<void>((resolve, reject) => {
        const waiter: Waiter<Value> = { target, resolve };
        waiters.add(waiter);
        if (!timeoutMs) return;
        waiter.cancelTimeout = startTimer(timeoutMs, () => {
          waiters.delete(waiter);
          reject();
        });
      }),
  );
}
