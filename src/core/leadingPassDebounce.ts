import { debounce } from './timers';

export interface LeadingPassOptions {
  /** In milliseconds. */
  readonly delay: number;
  /** A call after this many milliseconds without one runs at once. The same as `delay` unless given. */
  readonly leadingPassAfter?: number;
}

/** A single call, such as one change of channel, waits for nothing; of a burst the first and the last one run. */
export function leadingPassDebounce<Values extends unknown[]>(
  callback: (...values: Values) => void,
  { delay, leadingPassAfter = delay }: LeadingPassOptions,
) {
  const later = debounce(callback, delay);
  let lastCallMs = Number.NEGATIVE_INFINITY;
  const call = (...values: Values): void => {
    const nowMs = performance.now();
    const wasQuiet = nowMs - lastCallMs >= leadingPassAfter;
    lastCallMs = nowMs;
    later.abort();
    (wasQuiet ? callback : later)(...values);
  };
  call.abort = later.abort;
  return call;
}
