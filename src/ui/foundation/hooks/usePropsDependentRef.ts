import type { RefObject } from 'react';
import { useRef } from 'react';

/** Always holds the value of the latest render. */
export function usePropsDependentRef<Value>(value: Value): RefObject<Value> {
  const ref = useRef(value);
  ref.current = value;
  return ref;
}
