import { expect, it, vi } from 'vitest';
import { startSpreadInterval } from './startSpreadInterval';

// The first wait is drawn between 50 and 100 ms: 50 + 0.98 × 50 = 99.
it.each([
  [0, [50, 150, 250]],
  [0.98, [99, 199, 299]],
])('calls sooner the first time, and then regularly, until it is ended (%s)', (drawn, expected) => {
  vi.useFakeTimers({ now: 0 });
  vi.spyOn(Math, 'random').mockReturnValue(drawn);
  const calledAtMs: number[] = [];
  const stop = startSpreadInterval(() => calledAtMs.push(Date.now()), 100);
  // Ends exactly on the third call of the later series, which must still count.
  vi.advanceTimersByTime(299);
  stop();
  vi.advanceTimersByTime(1000);
  expect(calledAtMs).toEqual(expected);
  vi.useRealTimers();
});
