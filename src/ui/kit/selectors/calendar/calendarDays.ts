export const MONTHS = [
  'january',
  'february',
  'march',
  'april',
  'may',
  'june',
  'july',
  'august',
  'september',
  'october',
  'november',
  'december',
] as const;

export const WEEK_DAYS = ['sunday', 'monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday'] as const;

/** From a day's midnight in UTC to its local one. Adding today's offset would miss the days beyond a change of the clocks. */
export function calendarTimestampToDay(timestampMs: number): Date {
  const day = new Date(timestampMs);
  return new Date(day.getUTCFullYear(), day.getUTCMonth(), day.getUTCDate());
}

/** The local midnights of all days in the month of this date. */
export function getDaysOfMonth(date: Date): Date[] {
  const year = date.getFullYear();
  const month = date.getMonth();
  const length = new Date(year, month + 1, 0).getDate();
  return Array.from({ length }, (_, index) => calendarTimestampToDay(Date.UTC(year, month, index + 1)));
}
