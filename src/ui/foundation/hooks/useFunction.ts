import { useCallback, useRef } from 'react';

/** A function that never changes its identity and always calls the callback of the latest render. */
export function useFunction<Values extends unknown[], Result>(
  callback: (...values: Values) => Result,
): (...values: Values) => Result {
  const latest = useRef(callback);
  latest.current = callback;
  return useCallback((...values) => latest.current(...values), []);
}
