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
