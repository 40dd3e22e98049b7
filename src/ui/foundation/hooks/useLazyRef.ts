/*
 * Makes a ref whose initial value comes from `create`, called for the first render only.
 */
import type { RefObject } from 'react';
import { useLazyValue } from './useLazyValue';

export function useLazyRef<Value>(create: () => Value): RefObject<Value> {
  return useLazyValue(() => ({ current: create() }));
}
