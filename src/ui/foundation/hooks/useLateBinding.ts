import { useLazyValue } from './useLazyValue';

/** `[invoke, bind]`: lets what is declared early in a component call what is declared, and bound, further down. */
export function useLateBinding<Values extends unknown[] = [], Result = void>() {
  return useLazyValue(() => {
    let bound: ((...values: Values) => Result) | undefined;
    const invoke = (...values: Values): Result => {
      if (!bound) throw new Error('useLateBinding: called before a function was bound');
      return bound(...values);
    };
    const bind = (callback: (...values: Values) => Result): void => {
      bound = callback;
    };
    return [invoke, bind] as const;
  });
}
