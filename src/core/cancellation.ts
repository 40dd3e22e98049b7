import { createDelegatedPromise } from './delegatedPromise';

/** The rejection of work that its owner gave up. It is no failure: catchers neither show nor log it. */
export class CancelResponse {
  constructor(readonly message = 'Action canceled') {}
}

export function isCancelResponse(value: unknown): value is CancelResponse {
  return value instanceof CancelResponse;
}

export type CancelablePromise<Result> = Promise<Result> & { cancel(): void };

/** After `cancel` it rejects with a `CancelResponse`. The work itself goes on, and its outcome reaches nobody. */
export function makeCancelable<Result>(work: Promise<Result>): CancelablePromise<Result> {
  const { promise, delegate } = createDelegatedPromise<Result>();
  work.then(delegate.resolve, delegate.reject);
  return Object.assign(promise, { cancel: () => delegate.reject(new CancelResponse()) });
}

type Operation<Values extends unknown[], Result> = (...values: Values) => Promise<Result>;

/** After `dispose` no call settles any more, pending or later, and a later one starts no work. */
export function disposable<Values extends unknown[], Result>(
  operation: Operation<Values, Result>,
): Operation<Values, Result> & { dispose(): void } {
  let isDisposed = false;
  const call = (...values: Values) =>
    new Promise<Result>((resolve, reject) => {
      if (isDisposed) return;
      operation(...values).then(
        (result) => isDisposed || resolve(result),
        (error) => isDisposed || reject(error),
      );
    });
  call.dispose = () => {
    isDisposed = true;
  };
  return call;
}
