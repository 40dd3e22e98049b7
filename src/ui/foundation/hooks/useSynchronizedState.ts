/*
 * Keeps a copy of the latest value beside React's state. The setter writes the copy before it asks
 * for a render, so `getStateSync` can be ahead of `state` until then.
 */
import { useMemo, useState } from 'react';
import { useLazyValue } from './useLazyValue';

/** State whose `getStateSync` already answers what was set earlier in the same turn. */
export function useSynchronizedState<Value>(initial: Value) {
  return useLazySynchronizedState(() => initial);
}

function useLazySynchronizedState<Value>(create: () => Value) {
  const [state, setState] = useState(create);
  const [getStateSync, set] = useLazyValue(() => {
    let latest = state;
    const write = (value: Value): void => {
      latest = value;
      // Wrapped, since React would call a value that is itself a function as an updater.
      setState(() => value);
    };
    return [() => latest, write] as const;
  });
  return [useMemo(() => ({ state, getStateSync }), [state, getStateSync]), set] as const;
}
