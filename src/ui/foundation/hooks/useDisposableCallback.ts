import { useFunction } from './useFunction';
import { useUnmounted } from './useUnmounted';

/** A stable form of the callback that does nothing after unmount. */
export function useDisposableCallback<Values extends unknown[], Result>(
  callback: (...values: Values) => Result,
): (...values: Values) => Result | undefined {
  const unmounted = useUnmounted();
  return useFunction((...values) => (unmounted.current ? undefined : callback(...values)));
}
