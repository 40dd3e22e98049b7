/**
 * Fixed lengths of time in milliseconds, with the ratios and padding for clock times.
 */
export const SECOND_MS = 1000;
export const MINUTE_MS = 60 * SECOND_MS;
export const HOUR_MS = 60 * MINUTE_MS;
export const DAY_MS = 24 * HOUR_MS;
export const WEEK_MS = 7 * DAY_MS;

export const SECONDS_IN_MINUTE = 60;
export const MINUTES_IN_HOUR = 60;
export const HOURS_IN_DAY = 24;
export const SECONDS_IN_HOUR = MINUTES_IN_HOUR * SECONDS_IN_MINUTE;
/**
 * 7 becomes "07"; 120 stays as it is.
 */
export function padTimeWithZeroes(value: number): string {
  return String(value).padStart(2, '0');
}
