import type { DelegatedPromise } from '../../../core/cancellation';
import { createDelegatedPromise } from '../../../core/cancellation';
import { useLazyValue } from './useLazyValue';

/** A promise that the component settles later, such as a popup's answer. Once it is settled, the next one is new. */
export function usePromiseDelegate<Result = void>() {
  return useLazyValue(() => {
    let pending: DelegatedPromise<Result> | undefined;
    return {
      getPromise(): Promise<Result> {
        pending ??= createDelegatedPromise();
        return pending.promise;
      },
      resolvePromise(result: Result): void {
        pending?.delegate.resolve(result);
        pending = undefined;
      },
      rejectPromise(error?: unknown): void {
        pending?.delegate.reject(error);
        pending = undefined;
      },
      isPromiseCreated: (): boolean => pending !== undefined,
    };
  });
}
