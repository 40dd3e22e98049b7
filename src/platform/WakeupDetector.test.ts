/*
 * Checks that a jump of the clock is reported as one sleep, and that the timer runs only while
 * there are listeners. `advanceTimersByTime` moves clock and timers together, like time awake,
 * while `setSystemTime` moves the clock alone, like a sleep.
 */
import { expect, it, onTestFinished, vi } from 'vitest';
import { MINUTE_MS } from '../core/time';
import { WakeupDetectorEvent } from './platformEvents';
import { WakeupDetector } from './WakeupDetector';

it('reports a sleep once, and checks only while somebody listens', () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const detector = new WakeupDetector();
  const onWakeup = vi.fn();
  expect(vi.getTimerCount()).toBe(0);

  const leave = detector.on(WakeupDetectorEvent.Wakeup, onWakeup);
  vi.advanceTimersByTime(10 * MINUTE_MS);
  expect(onWakeup).not.toHaveBeenCalled();
  vi.setSystemTime(Date.now() + 10 * MINUTE_MS);
  // Three checks run. The first finds eleven minutes since the last one, above the threshold of
  // five, and renews the timestamp, so the other two find one minute each.
  vi.advanceTimersByTime(3 * MINUTE_MS);
  expect(onWakeup).toHaveBeenCalledOnce();

  leave();
  expect(vi.getTimerCount()).toBe(0);
});

it('takes no time without listeners for a sleep, and loses none that ended just before another listener came', () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const detector = new WakeupDetector();
  const onWakeup = vi.fn();
  vi.advanceTimersByTime(10 * MINUTE_MS);
  const leave = detector.on(WakeupDetectorEvent.Wakeup, onWakeup);
  vi.advanceTimersByTime(MINUTE_MS);
  expect(onWakeup).not.toHaveBeenCalled();

  vi.setSystemTime(Date.now() + 10 * MINUTE_MS);
  // The timer stops before any check could notice the sleep. The next start adds only the time
  // without listeners, here none, so its first check still finds eleven minutes.
  leave();
  detector.on(WakeupDetectorEvent.Wakeup, onWakeup);
  vi.advanceTimersByTime(MINUTE_MS);
  expect(onWakeup).toHaveBeenCalledOnce();
  detector.uninitialize();
});
