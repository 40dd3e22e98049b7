export interface Queued<Values extends unknown[], Result> {
  (...values: Values): Promise<Result>;
  /** The calls that wait or run. */
  getSize(): number;
  /** Drops the calls that wait; their promises never settle. */
  flush(): void;
  /** Like `flush`, and drops later calls too. */
  dispose(): void;
}

export interface QueueOptions {
  /** When more calls than this wait, the oldest is dropped. */
  readonly maxWaiting?: number;
}

/** Each call starts when the one before has settled, either way. */
export function queued<Values extends unknown[], Result>(
  operation: (...values: Values) => Promise<Result>,
  { maxWaiting = Number.POSITIVE_INFINITY }: QueueOptions = {},
): Queued<Values, Result> {
  const waiting: (() => void)[] = [];
  let isRunning = false;
  let isDisposed = false;

  const run = async (values: Values) => {
    isRunning = true;
    try {
      return await operation(...values);
    } finally {
      isRunning = false;
      waiting.shift()?.();
    }
  };
  const call = (...values: Values) =>
    new Promise<Result>((resolve) => {
      if (isDisposed) return;
      if (!isRunning) resolve(run(values));
      else if (waiting.push(() => resolve(run(values))) > maxWaiting) waiting.shift();
    });
  call.getSize = () => waiting.length + Number(isRunning);
  call.flush = () => {
    waiting.length = 0;
  };
  call.dispose = () => {
    isDisposed = true;
    call.flush();
  };
  return call;
}
