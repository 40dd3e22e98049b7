import type { DependencyList } from 'react';
import { useRef } from 'react';
import { compareArrays } from '../../../core/lists';

/** Unlike `useMemo`, it never forgets its value, and its list may change its length. */
export function useLazyMemo<Value>(create: () => Value, dependencies: DependencyList): Value {
  const held = useRef<{ value: Value; dependencies: DependencyList }>(undefined);
  if (!held.current || !compareArrays(held.current.dependencies, dependencies)) {
    held.current = { value: create(), dependencies };
  }
  return held.current.value;
}
