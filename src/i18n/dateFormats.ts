import { SECOND_MS } from '../core/time';
import { formatDate } from './formatDate';
import { formatContinueWatching } from './wording/durations';

/** Patterns for a day's label. */
export enum DateFormat {
  Short = 'ddd D',
  Medium = 'ddd, D MMM',
  Default = 'dddd, D MMMM',
}

/** For the time labels of the progress bar. */
export enum DateTimeFormats {
  Time24 = 'HH:mm:ss',
  Time60 = 'mm:ss',
  EmptyTime = '--:--',
}

/** A position in a stream as the time of day that long after midnight, whatever the time zone. */
export function formatElapsed(ms: number, pattern: DateTimeFormats.Time24 | DateTimeFormats.Time60): string {
  return Number.isFinite(ms) ? formatDate(new Date(2001, 0, 15, 0, 0, 0, ms), pattern) : DateTimeFormats.EmptyTime;
}

/** The pattern of times in test ids: the same in every language and profile. */
export function getTADateFormat(): string {
  return 'YYYY-MM-DD_HH:mm';
}

/** "12:05" or "1:12:05". */
export function msToDuration(ms: number): string {
  return formatContinueWatching(ms / SECOND_MS);
}

/** A day such as a first air date, which is the same one in every time zone. Empty for a text that is no date. */
export function formatUTCDateString(text: string, language: string): string {
  // Without a zone, a date with a time would be read as local.
  const date = new Date(/T[\d:.]+$/.test(text) ? `${text}Z` : text);
  if (Number.isNaN(date.getTime())) return '';
  const format: Intl.DateTimeFormatOptions = { year: 'numeric', month: 'long', day: 'numeric', timeZone: 'UTC' };
  return date.toLocaleDateString(language.replace('_', '-'), format);
}
