import type { Ref, RefCallback, RefObject } from 'react';
import { useMemo } from 'react';
import { useFunction } from './useFunction';
import { useLazyMemo } from './useLazyMemo';
import { useLazyValue } from './useLazyValue';

export function assignRef<Value>(ref: Ref<Value> | undefined, value: Value | null): void {
  if (typeof ref === 'function') ref(value);
  else if (ref) ref.current = value;
}

/** For a view's `ref`: the given reference receives what `transform` makes of the element. */
export function transformRef<Element, Value>(
  ref: Ref<Value> | undefined,
  transform: (element: Element) => Value,
): RefCallback<Element> {
  return (element) => assignRef(ref, element === null ? null : transform(element));
}

export function useTransformRef<Element, Value>(
  ref: Ref<Value> | undefined,
  transform: (element: Element) => Value,
): RefCallback<Element> {
  const latest = useFunction(transform);
  return useMemo(() => transformRef(ref, latest), [ref, latest]);
}

export function useMergeRefs<Value>(refs: readonly (Ref<Value> | undefined)[]): RefCallback<Value> {
  return useLazyMemo<RefCallback<Value>>(
    () => (value) => {
      for (const ref of refs) assignRef(ref, value);
    },
    refs,
  );
}

/** A reference that calls back when it is given another value. */
export function useCallbackRef<Value>(initial: Value, callback: (value: Value) => void): RefObject<Value> {
  const onChange = useFunction(callback);
  return useLazyValue(() => {
    let held = initial;
    return {
      get current() {
        return held;
      },
      set current(value) {
        if (value === held) return;
        held = value;
        onChange(value);
      },
    };
  });
}
