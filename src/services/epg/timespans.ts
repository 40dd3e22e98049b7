import { HOURS_IN_DAY } from '../../core/time';

/** A stretch of local time that begins on a multiple of its length, counted from midnight. */
export interface Timespan {
  readonly startMs: number;
  readonly endMs: number;
}

export function timespanAt(timeMs: number, hours: number): Timespan {
  const time = new Date(timeMs);
  const size = Math.max(1, Math.floor(hours));
  const firstHour = Math.floor(time.getHours() / size) * size;
  // By the hours of the clock, not by milliseconds: a day on which summer time begins or ends has 23 or 25.
  const atHour = (hour: number) => new Date(time.getFullYear(), time.getMonth(), time.getDate(), hour).getTime();
  return { startMs: atHour(firstHour), endMs: atHour(Math.min(firstHour + size, HOURS_IN_DAY)) };
}

/** From the timespan that holds `start`, all that begin before `end`. */
export function timespansBetween(start: Date, end: Date, hours: number): Timespan[] {
  const timespans: Timespan[] = [];
  let timespan = timespanAt(start.getTime(), hours);
  while (timespan.startMs < end.getTime()) {
    timespans.push(timespan);
    timespan = timespanAt(timespan.endMs, hours);
  }
  return timespans;
}

/** `count` timespans, from the one before the present one. */
export function fullRefreshWindow(nowMs: number, hours: number, count: number): { startTime: Date; endTime: Date } {
  const { startMs } = timespanAt(timespanAt(nowMs, hours).startMs - 1, hours);
  let endMs = startMs;
  for (let index = 0; index < count; index++) endMs = timespanAt(endMs, hours).endMs;
  return { startTime: new Date(startMs), endTime: new Date(endMs) };
}
