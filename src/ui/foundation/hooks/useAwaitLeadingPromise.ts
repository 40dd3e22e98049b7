/*
 * Keeps the latest lookup in a closure that outlives renders, so that a new lookup or
 * `cancelLeadingPromise` can cancel it.
 */
import type { CancelablePromise } from '../../../core/cancellation';
import { makeCancelable } from '../../../core/cancellation';
import { useLazyValue } from './useLazyValue';
import { useSafeAwait } from './useSafeAwait';

/** Of lookups that race, only the latest delivers; the others reject with a `CancelResponse`. */
export function useAwaitLeadingPromise() {
  const safeAwait = useSafeAwait();
  return useLazyValue(() => {
    let leading: CancelablePromise<unknown> | undefined;
    return {
      awaitLeadingPromise<Result>(work: Promise<Result>): Promise<Result> {
        leading?.cancel();
        const outcome = makeCancelable(work);
        // Keeps the cancelable promise itself, because the one that `safeAwait` returns is typed
        // as a plain promise without `cancel`.
        leading = outcome;
        return safeAwait(outcome);
      },
      cancelLeadingPromise: (): void => leading?.cancel(),
    };
  });
}
