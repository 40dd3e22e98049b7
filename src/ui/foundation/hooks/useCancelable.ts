import { cancelable } from '../../../core/cancellation';
import { useFunction } from './useFunction';
import { useLazyValue } from './useLazyValue';

/** `cancel` rejects the pending calls with a `CancelResponse`. Unmounting doesn't: wrap a `useDisposable` for that. */
export function useCancelable<Values extends unknown[], Result>(operation: (...values: Values) => Promise<Result>) {
  const latest = useFunction(operation);
  return useLazyValue(() => cancelable(latest));
}
