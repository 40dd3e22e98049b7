/** A longer wait overflows the platform's timer, which then fires at once. */
const LONGEST_TIMER_MS = 2 ** 31 - 1;

export function delay(ms: number): Promise<void> {
  return new Promise((resolve) => setTimeout(resolve, ms));
}

/** Like `setTimeout`, also beyond its limit of about 25 days. Answers the function that cancels it. */
export function startTimer(ms: number, callback: () => void): () => void {
  let handle: ReturnType<typeof setTimeout>;
  const wait = (leftMs: number) => {
    handle =
      leftMs > LONGEST_TIMER_MS
        ? setTimeout(() => wait(leftMs - LONGEST_TIMER_MS), LONGEST_TIMER_MS)
        : setTimeout(callback, Math.max(0, leftMs));
  };
  wait(ms);
  return () => clearTimeout(handle);
}

export interface Debounced<Values extends unknown[]> {
  (...values: Values): void;
  abort(): void;
  /** Holds for the calls that follow; a pending run keeps its time. */
  setConfig(config: { readonly delay: number }): void;
}

/** Runs `callback` once, with the last values, when `delayMs` have passed without a call. */
export function debounce<Values extends unknown[]>(
  callback: (...values: Values) => void,
  delayMs: number,
): Debounced<Values> {
  let cancel: (() => void) | undefined;
  const debounced = (...values: Values) => {
    cancel?.();
    cancel = startTimer(delayMs, () => callback(...values));
  };
  debounced.abort = () => cancel?.();
  debounced.setConfig = (config: { readonly delay: number }) => {
    delayMs = config.delay;
  };
  return debounced;
}

/** The outcome of `work`, or `undefined` once `ms` have passed without one. The work itself goes on. */
export function waitAtMost<Result>(ms: number, work: Promise<Result>): Promise<Result | undefined> {
  return new Promise((resolve, reject) => {
    const cancel = startTimer(ms, () => resolve(undefined));
    work.finally(cancel).then(resolve, reject);
  });
}
