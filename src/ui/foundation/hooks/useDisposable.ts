import { useFunction } from './useFunction';
import { useSafeAwait } from './useSafeAwait';

/** A stable form of the operation whose outcome reaches nobody after unmount. */
export function useDisposable<Values extends unknown[], Result>(
  operation: (...values: Values) => Promise<Result>,
): (...values: Values) => Promise<Result> {
  const safeAwait = useSafeAwait();
  return useFunction((...values) => safeAwait(operation(...values)));
}
