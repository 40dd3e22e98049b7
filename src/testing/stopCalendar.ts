import { onTestFinished, vi } from 'vitest';

/** A time at which no programme starts or ends. */
const EVENING = '2026-03-04T19:07:30Z';

/**
 * Holds `Date` still for the rest of the test, on the device and at the local operator alike, whose guide differs from
 * hour to hour. Timers run on, so real requests do too.
 */
export function stopCalendar(): void {
  vi.setSystemTime(EVENING);
  onTestFinished(() => void vi.useRealTimers());
}
