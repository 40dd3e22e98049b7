/** A stretch of local time that begins on a multiple of its length, counted from midnight. */
export interface Timespan {
  readonly startMs: number;
  readonly endMs: number;
}

/** From the timespan that holds `start`, all that begin before `end`. */
export function timespansBetween(start: Date, end: Date, hours: number): Timespan[] {
  // By the hours of the clock, not by milliseconds: a day on which summer time begins or ends has 23 or 25.
  const atHour = (hour: number) => new Date(start.getFullYear(), start.getMonth(), start.getDate(), hour).getTime();
  const timespans: Timespan[] = [];
  for (let hour = Math.floor(start.getHours() / hours) * hours; atHour(hour) < end.getTime(); hour += hours) {
    timespans.push({ startMs: atHour(hour), endMs: atHour(hour + hours) });
  }
  return timespans;
}
