import { useRef, useSyncExternalStore } from 'react';
import type { Unsubscribe } from '../../../core/EventEmitter';
import { doNothing } from '../../../core/stableDefaults';

const neverChanges = () => doNothing;

/** Follows a value from outside React while `active`, and otherwise keeps the one that it read last. */
export function useExternalValue<Value>(
  subscribe: (onChange: () => void) => Unsubscribe,
  read: () => Value,
  active: boolean,
): Value {
  const held = useRef<{ value: Value }>(undefined);
  return useSyncExternalStore(active ? subscribe : neverChanges, () => {
    if (active || !held.current) held.current = { value: read() };
    return held.current.value;
  });
}
