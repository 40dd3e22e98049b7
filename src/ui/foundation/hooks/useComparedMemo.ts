import type { DependencyList } from 'react';
import { useRef } from 'react';
import { useLazyMemo } from './useLazyMemo';

/** A recomputed value that equals the former one keeps the former's identity. */
export function useComparedMemo<Value>(
  create: () => Value,
  dependencies: DependencyList,
  areEqual: (former: Value, next: Value) => boolean,
): Value {
  const next = useLazyMemo(create, dependencies);
  const held = useRef(next);
  if (held.current !== next && !areEqual(held.current, next)) held.current = next;
  return held.current;
}
