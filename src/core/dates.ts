import { broadcastNowMs } from './serverClock';
import { DAY_MS, HOUR_MS, MINUTE_MS, MINUTES_IN_HOUR, SECOND_MS } from './time';

// Days are those of the local calendar. No function changes the date that it is given. What no start needs, such as
// months and comparisons, stands in calendar.ts.

export function addSeconds(date: Date, seconds: number): Date {
  return new Date(date.getTime() + seconds * SECOND_MS);
}

export function addMinutes(date: Date, minutes: number): Date {
  return new Date(date.getTime() + minutes * MINUTE_MS);
}

export function addHours(date: Date, hours: number): Date {
  return new Date(date.getTime() + hours * HOUR_MS);
}

/** Keeps the time of day, also over a change of the clocks. */
export function addDays(date: Date, days: number): Date {
  const moved = new Date(date);
  moved.setDate(date.getDate() + days);
  return moved;
}

export function startOfDay(date: Date): Date {
  return new Date(date.getFullYear(), date.getMonth(), date.getDate());
}

export function startOfHalfHour(date: Date): Date {
  // Subtracted, not set: setting the minutes in the hour that repeats in autumn would jump to its first occurrence.
  const passedMs = (date.getMinutes() % 30) * MINUTE_MS + date.getSeconds() * SECOND_MS + date.getMilliseconds();
  return new Date(date.getTime() - passedMs);
}

/** With the fraction; negative when the date has passed. */
export function getMinutesUntil(date: Date, nowMs = broadcastNowMs()): number {
  return (date.getTime() - nowMs) / MINUTE_MS;
}

/** What local time lacks to UTC: two hours east of it give -2. */
export function getTimezoneOffsetInHours(): number {
  return new Date().getTimezoneOffset() / MINUTES_IN_HOUR;
}

/** 0 for today, -1 for yesterday. */
export function getDaysFromToday(date: Date, nowMs = broadcastNowMs()): number {
  // Rounded, because the days on which the clocks change have 23 and 25 hours.
  return Math.round((startOfDay(date).getTime() - startOfDay(new Date(nowMs)).getTime()) / DAY_MS);
}

/** The local day as "2024-03-07". */
export function dateToDateString(date: Date, separator = '-'): string {
  const digits = (value: number, count: number) => String(value).padStart(count, '0');
  return [digits(date.getFullYear(), 4), digits(date.getMonth() + 1, 2), digits(date.getDate(), 2)].join(separator);
}
