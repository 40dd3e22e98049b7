/** The rejection of work that its owner gave up. It is no failure: catchers neither show nor log it. */
export class CancelResponse {
  constructor(readonly message = 'Action canceled') {}
}

export function isCancelResponse(value: unknown): value is CancelResponse {
  return value instanceof CancelResponse;
}

export interface DelegatedPromise<Result> {
  readonly promise: Promise<Result>;
  readonly delegate: { resolve(result: Result): void; reject(reason?: unknown): void };
}

export function createDelegatedPromise<Result = void>(): DelegatedPromise<Result> {
  let delegate!: DelegatedPromise<Result>['delegate'];
  const promise = new Promise<Result>((resolve, reject) => {
    delegate = { resolve, reject };
  });
  return { promise, delegate };
}

export type CancelablePromise<Result> = Promise<Result> & { cancel(): void };

/** After `cancel` it rejects with a `CancelResponse`. The work itself goes on, and its outcome reaches nobody. */
export function makeCancelable<Result>(work: Promise<Result>): CancelablePromise<Result> {
  const { promise, delegate } = createDelegatedPromise<Result>();
  work.then(delegate.resolve, delegate.reject);
  return Object.assign(promise, { cancel: () => delegate.reject(new CancelResponse()) });
}

type Operation<Values extends unknown[], Result> = (...values: Values) => Promise<Result>;

/** `cancel` rejects the calls in progress with a `CancelResponse`. Later calls work again. */
export function cancelable<Values extends unknown[], Result>(
  operation: Operation<Values, Result>,
): Operation<Values, Result> & { cancel(): void } {
  const running = new Set<CancelablePromise<Result>>();
  const call = (...values: Values) => {
    const outcome = makeCancelable(operation(...values));
    running.add(outcome);
    return outcome.finally(() => running.delete(outcome));
  };
  call.cancel = () => {
    for (const outcome of running) outcome.cancel();
  };
  return call;
}

/**
 * Runs the steps in turn, each with the outcome of the one before. `cancel` rejects the calls in progress with a
 * `CancelResponse`, and they begin no further step.
 */
export function cancelablePipeline<Values extends unknown[], Middle, Result>(
  steps: readonly [Operation<Values, Middle>, Operation<[Middle], Result>],
): Operation<Values, Result> & { cancel(): void };
export function cancelablePipeline<Values extends unknown[], First, Second, Result>(
  steps: readonly [Operation<Values, First>, Operation<[First], Second>, Operation<[Second], Result>],
): Operation<Values, Result> & { cancel(): void };
export function cancelablePipeline([first, ...others]: readonly [
  Operation<unknown[], unknown>,
  ...Operation<[never], unknown>[],
]): Operation<unknown[], unknown> & { cancel(): void } {
  let generation = 0;
  const run = cancelable(async (...values: unknown[]) => {
    const own = generation;
    let outcome = await first(...values);
    for (const step of others) {
      if (own !== generation) break;
      outcome = await step(outcome as never);
    }
    return outcome;
  });
  const call = (...values: unknown[]) => run(...values);
  call.cancel = () => {
    generation += 1;
    run.cancel();
  };
  return call;
}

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
