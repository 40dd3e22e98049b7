import { useLazyValue } from './useLazyValue';

/** `[get, set]` of a value whose changes render nothing. */
export function useProperty<Value>(initial: Value) {
  return useLazyValue(() => {
    let held = initial;
    const set = (value: Value): void => {
      held = value;
    };
    return [() => held, set] as const;
  });
}
