import type { DelegatedPromise } from '../../../core/delegatedPromise';
import { createDelegatedPromise } from '../../../core/delegatedPromise';
import { useFunction } from './useFunction';
import { useLazyValue } from './useLazyValue';
import { useTimer } from './useTimer';

export interface DebouncedFunction<Values extends unknown[], Result> {
  /** All calls of a burst share the promise of its one run. After `abort` it never settles. */
  (...values: Values): Promise<Result>;
  abort(): void;
  /** A trigger of the same pending call that waits for another time. */
  withConfig(config: { readonly delay: number }): DebouncedFunction<Values, Result>;
}

/** Runs the callback once, with the last values, when `delayMs` have passed without a call. */
export function useDebounce<Values extends unknown[], Result>(
  callback: (...values: Values) => Result | Promise<Result>,
  delayMs = 0,
): DebouncedFunction<Values, Result> {
  const run = useFunction(async (values: Values) => callback(...values));
  const getOwnDelayMs = useFunction(() => delayMs);
  const { setTimer, clearTimer } = useTimer();

  return useLazyValue(() => {
    let burst: DelegatedPromise<Result> | undefined;
    const abort = () => {
      clearTimer();
      burst = undefined;
    };
    const createTrigger = (getDelayMs: () => number): DebouncedFunction<Values, Result> => {
      const trigger = (...values: Values) => {
        burst ??= createDelegatedPromise();
        const { promise, delegate } = burst;
        setTimer(() => {
          burst = undefined;
          run(values).then(delegate.resolve, delegate.reject);
        }, getDelayMs());
        return promise;
      };
      trigger.abort = abort;
      trigger.withConfig = (config: { readonly delay: number }) => createTrigger(() => config.delay);
      return trigger;
    };
    return createTrigger(getOwnDelayMs);
  });
}
