import { useCallback } from 'react';
import { useUnmounted } from './useUnmounted';

export type SafeAwait = <Result>(work: PromiseLike<Result> | Result) => Promise<Result>;

/** What is awaited through it never settles once the component is gone, so that the code after it needs no check. */
export function useSafeAwait(): SafeAwait {
  const unmounted = useUnmounted();
  return useCallback<SafeAwait>(
    (work) =>
      new Promise((resolve, reject) => {
        Promise.resolve(work).then(
          (result) => unmounted.current || resolve(result),
          (error) => unmounted.current || reject(error),
        );
      }),
    [unmounted],
  );
}
