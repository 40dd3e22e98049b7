/*
 * Wraps synchronized state in a setter that compares the next value with the latest one set, which
 * may not be rendered yet. A function given to the setter is called with that latest value.
 */
import type { SetStateAction } from 'react';
import { useFunction } from './useFunction';
import { useSynchronizedState } from './useSynchronizedState';

/** A record with the same keys and identical values as the present one is dropped, and renders nothing. */
export function useShallowComparedState<Value>(initial: Value) {
  const [{ state, getStateSync }, setState] = useSynchronizedState(initial);
  const set = useFunction((action: SetStateAction<Value>) => {
    const next = action instanceof Function ? action(getStateSync()) : action;
    // An updater that changes the present object in place and returns it is dropped as equal.
    if (!areShallowlyEqual(getStateSync(), next)) setState(next);
  });
  return [state, set] as const;
}

function areShallowlyEqual(first: unknown, second: unknown): boolean {
  if (typeof first !== 'object' || typeof second !== 'object' || !first || !second) return Object.is(first, second);
  const entries = Object.entries(first);
  return (
    entries.length === Object.keys(second).length &&
    entries.every(([key, value]) => key in second && Object.is(value, Reflect.get(second, key)))
  );
}
