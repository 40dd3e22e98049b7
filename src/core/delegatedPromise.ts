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
