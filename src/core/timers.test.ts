/*
 * Runs the timers on a fake clock, so that 30 days pass at once.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { DAY_MS } from './time';
import { debounce, startTimer } from './timers';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it('waits longer than one platform timer can, and can be cancelled on the way', () => {
  const fired: string[] = [];
  // 30 days are 2,592,000,000 ms, more than the 2,147,483,647 that a platform timer can hold.
  startTimer(30 * DAY_MS, () => fired.push('kept'));
  const cancel = startTimer(30 * DAY_MS, () => fired.push('cancelled'));

  vi.advanceTimersByTime(30 * DAY_MS - 1);
  expect(fired).toEqual([]);
  cancel();
  vi.advanceTimersByTime(1);
  expect(fired).toEqual(['kept']);
});

it('runs a debounced function once with the last values, and not at all after abort', () => {
  const runs: number[] = [];
  const debounced = debounce((value: number) => runs.push(value), 100);
  debounced(1);
  vi.advanceTimersByTime(99);
  // Comes 1 ms before the first run was due and starts the wait anew, so the value 1 is never
  // seen.
  debounced(2);
  vi.advanceTimersByTime(100);
  debounced(3);
  debounced.abort();
  vi.runAllTimers();

  expect(runs).toEqual([2]);
});
