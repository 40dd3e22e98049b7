import { useAwaitLeadingPromise } from '../hooks/useAwaitLeadingPromise';
import { useFunction } from '../hooks/useFunction';
import { useLazyValue } from '../hooks/useLazyValue';
import { awaitInteractions, markInteraction } from './interactions';

export function useInteractionHandle(durationMs: number) {
  return { createTemporary: useFunction(() => markInteraction(durationMs)) };
}

/** Runs the last call once the running interactions are over. A replaced or cancelled call resolves to nothing. */
export function useDebounceByInteractions<Values extends unknown[], Result>(callback: (...values: Values) => Result) {
  const latest = useFunction(callback);
  const { awaitLeadingPromise, cancelLeadingPromise } = useAwaitLeadingPromise();
  return useLazyValue(() => {
    const debounced = (...values: Values) =>
      awaitLeadingPromise(awaitInteractions()).then(
        () => latest(...values),
        () => undefined,
      );
    debounced.cancel = cancelLeadingPromise;
    return debounced;
  });
}
