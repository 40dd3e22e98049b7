/*
 * Debounces a callback for the component's life. The debounced function is made once, so a render
 * doesn't replace it, yet it reaches the latest callback. Unmounting calls `abort` and also turns
 * the callback into one that does nothing.
 */
import type { LeadingPassOptions } from '../../../core/leadingPassDebounce';
import { leadingPassDebounce } from '../../../core/leadingPassDebounce';
import { useDisposableCallback } from './useDisposableCallback';
import { useLazyValue } from './useLazyValue';
import { useUnmountEffect } from './useUnmountEffect';

/** The options of the first render hold. */
export function useLeadingPassDebounce<Values extends unknown[]>(
  callback: (...values: Values) => void,
  options: LeadingPassOptions,
) {
  const latest = useDisposableCallback(callback);
  const debounced = useLazyValue(() => leadingPassDebounce(latest, options));
  useUnmountEffect(debounced.abort);
  return debounced;
}
