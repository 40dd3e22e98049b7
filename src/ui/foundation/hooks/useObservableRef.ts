/*
 * A ref whose setter stores the value first and then tells the latest listener, even if the value
 * is the same as before.
 */
import type { RefObject } from 'react';
import { useRef } from 'react';
import { useFunction } from './useFunction';

export function useObservableRef<Value>(
  initial: Value,
  listener: (value: Value) => void,
): readonly [Readonly<RefObject<Value>>, (value: Value) => void] {
  const ref = useRef(initial);
  const set = useFunction((value: Value) => {
    ref.current = value;
    listener(value);
  });
  return [ref, set];
}
