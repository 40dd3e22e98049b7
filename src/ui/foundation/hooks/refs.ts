/*
 * Passes one value to several refs, callbacks and objects alike, through a single callback that
 * stays the same while the list of refs does.
 */
import type { Ref, RefCallback } from 'react';
import { useLazyMemo } from './useLazyMemo';

export function assignRef<Value>(ref: Ref<Value> | undefined, value: Value | null): void {
  if (typeof ref === 'function') ref(value);
  else if (ref) ref.current = value;
}

export function useMergeRefs<Value>(refs: readonly (Ref<Value> | undefined)[]): RefCallback<Value> {
  return useLazyMemo<RefCallback<Value>>(
    () => (value) => {
      for (const ref of refs) assignRef(ref, value);
    },
    refs,
  );
}
