/*
 * Guards a callback with a flag that a call clears and `enable` sets again. The hook keeps one
 * guard per component, so a render doesn't arm it anew.
 */
import { useFunction } from './useFunction';
import { useLazyValue } from './useLazyValue';

/** Only its first call goes through, and the first after each `enable`. */
export function oneTimeCallback<Values extends unknown[]>(callback: (...values: Values) => void) {
  let isArmed = true;
  const call = (...values: Values): void => {
    if (!isArmed) return;
    // Cleared before the callback runs, so a call from inside it is dropped and an `enable` from
    // inside it holds.
    isArmed = false;
    callback(...values);
  };
  call.enable = (): void => {
    isArmed = true;
  };
  return call;
}

export function useOneTimeCallback<Values extends unknown[]>(callback: (...values: Values) => void) {
  const latest = useFunction(callback);
  return useLazyValue(() => oneTimeCallback(latest));
}
