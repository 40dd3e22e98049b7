import { broadcastNowMs } from './serverClock';
import { DAY_MS, HOUR_MS, MINUTE_MS, MINUTES_IN_HOUR, SECOND_MS } from './time';

// Days and years are those of the local calendar. No function changes the date that it is given.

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

/** A day that the month lacks becomes its last one. */
export function addMonths(date: Date, months: number): Date {
  const lastDay = new Date(date.getFullYear(), date.getMonth() + months + 1, 0).getDate();
  const moved = new Date(date);
  moved.setMonth(date.getMonth() + months, Math.min(date.getDate(), lastDay));
  return moved;
}

export function addYears(date: Date, years: number): Date {
  return addMonths(date, 12 * years);
}

/** The day of the first at the time of day of the second. */
export function combineDateAndTime(day: Date, time: Date): Date {
  const combined = new Date(day);
  combined.setHours(time.getHours(), time.getMinutes(), time.getSeconds(), time.getMilliseconds());
  return combined;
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

export function areEqual(first: Date, second: Date): boolean {
  return first.getTime() === second.getTime();
}

export function isSameDay(first: Date, second: Date): boolean {
  return areEqual(startOfDay(first), startOfDay(second));
}

export function isToday(date: Date, nowMs = broadcastNowMs()): boolean {
  return isSameDay(date, new Date(nowMs));
}

/** 0 for today, -1 for yesterday. */
export function getDaysFromToday(date: Date, nowMs = broadcastNowMs()): number {
  // Rounded, because the days on which the clocks change have 23 and 25 hours.
  return Math.round((startOfDay(date).getTime() - startOfDay(new Date(nowMs)).getTime()) / DAY_MS);
}

export function isSameYear(date: Date, nowMs = broadcastNowMs()): boolean {
  return date.getFullYear() === new Date(nowMs).getFullYear();
}

/** Both ends count. */
export function isDateBetween(date: Date, start: Date, end: Date): boolean {
  return start <= date && date <= end;
}

/** The local day as "2024-03-07". */
export function dateToDateString(date: Date, separator = '-'): string {
  const digits = (value: number, count: number) => String(value).padStart(count, '0');
  return [digits(date.getFullYear(), 4), digits(date.getMonth() + 1, 2), digits(date.getDate(), 2)].join(separator);
}
