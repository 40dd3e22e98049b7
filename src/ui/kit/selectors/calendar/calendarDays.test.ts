/*
 * Checks, in fixed time zones, that days begin at local midnight on both sides of a clock change.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { calendarTimestampToDay, getDaysOfMonth } from './calendarDays';

// The zone and the clock are global to the process and would leak into the next test.
afterEach(() => {
  vi.unstubAllEnvs();
  vi.useRealTimers();
});

// Today and the day lie in different halves of the year, so their offsets differ: Berlin is at +1
// in December, hence 23:00 UTC the evening before.
it.each([
  { zone: 'Europe/Berlin', today: '2026-07-01', day: '2026-12-15', start: '2026-12-14T23:00Z' },
  { zone: 'Europe/Berlin', today: '2026-01-10', day: '2026-07-15', start: '2026-07-14T22:00Z' },
  { zone: 'America/New_York', today: '2026-07-01', day: '2026-12-15', start: '2026-12-15T05:00Z' },
])('starts $day at its own midnight in $zone on $today', ({ zone, today, day, start }) => {
  vi.stubEnv('TZ', zone);
  vi.setSystemTime(today);
  expect(calendarTimestampToDay(Date.parse(day))).toEqual(new Date(start));
});

it.each([
  { year: 2026, month: 3, length: 31 },
  { year: 2026, month: 10, length: 31 },
  { year: 2028, month: 2, length: 29 },
])('has each day of month $month in $year once, whatever the clocks do', ({ year, month, length }) => {
  vi.stubEnv('TZ', 'Europe/Berlin');
  const days = getDaysOfMonth(new Date(year, month - 1, 1, 0, 30));
  const expected = Array.from({ length }, (_, index) => [month, index + 1, 0]);
  expect(days.map((day) => [day.getMonth() + 1, day.getDate(), day.getHours()])).toEqual(expected);
});
