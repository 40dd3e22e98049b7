import { Log } from '../core/log';
import { MINUTE_MS, padTimeWithZeroes } from '../core/time';
import { changeCase } from './changeCase';
import { fallbackLanguage } from './i18n';
import { getLocale } from './locale';
import { PostProcessors } from './PostProcessors';

const hourOfTwelve = (date: Date) => date.getHours() % 12 || 12;

/** Longest first, so that "MMM" is not read as "MM" and "M". */
const anyToken = /(YYYY|YY|MMMM|MMM|MM|M|dddd|ddd|DD|D|HH|H|hh|h|mm|m|ss|s|A|a)/;

const numbers: Readonly<Record<string, (date: Date) => string>> = {
  YYYY: (date) => String(date.getFullYear()),
  YY: (date) => padTimeWithZeroes(date.getFullYear() % 100),
  MM: (date) => padTimeWithZeroes(date.getMonth() + 1),
  M: (date) => String(date.getMonth() + 1),
  DD: (date) => padTimeWithZeroes(date.getDate()),
  D: (date) => String(date.getDate()),
  HH: (date) => padTimeWithZeroes(date.getHours()),
  H: (date) => String(date.getHours()),
  hh: (date) => padTimeWithZeroes(hourOfTwelve(date)),
  h: (date) => String(hourOfTwelve(date)),
  mm: (date) => padTimeWithZeroes(date.getMinutes()),
  m: (date) => String(date.getMinutes()),
  ss: (date) => padTimeWithZeroes(date.getSeconds()),
  s: (date) => String(date.getSeconds()),
  A: (date) => (date.getHours() < 12 ? 'AM' : 'PM'),
  a: (date) => (date.getHours() < 12 ? 'am' : 'pm'),
};

/** The engine is told of the numbers beside a name, too: they decide about its ending and about what joins them. */
const fields: Readonly<Record<string, Intl.DateTimeFormatOptions>> = {
  dddd: { weekday: 'long' },
  ddd: { weekday: 'short' },
  MMMM: { month: 'long' },
  MMM: { month: 'short' },
  DD: { day: 'numeric' },
  D: { day: 'numeric' },
  YYYY: { year: 'numeric' },
};

const formats = new Map<string, Intl.DateTimeFormat>();

// Making a formatter takes milliseconds on a television, so each is made once. It keeps its time zone, which the device
// may change. So all are of UTC, and are given the local time as if it were that.
function getFormat(language: string, pattern: string): Intl.DateTimeFormat {
  const key = `${language} ${pattern}`;
  const format = formats.get(key) ?? createFormat(withNames(language), pattern);
  formats.set(key, format);
  return format;
}

function createFormat(language: string, pattern: string): Intl.DateTimeFormat {
  const options: Intl.DateTimeFormatOptions = Object.assign(
    { timeZone: 'UTC' },
    ...pattern.split(anyToken).map((token) => fields[token]),
  );
  const format = new Intl.DateTimeFormat(language, options);
  // Some languages, as that of Portugal, shorten a month to its number.
  const hasName =
    !options.month || format.formatToParts().some(({ type, value }) => type === 'month' && /\D/.test(value));
  return hasName ? format : new Intl.DateTimeFormat(language, { ...options, month: 'long' });
}

// Left to itself, the engine would take the device's language in place of one that it doesn't know.
function withNames(language: string): string {
  const [known] = Intl.DateTimeFormat.supportedLocalesOf(language.replace('_', '-'));
  if (!known) Log.error('formatDate', 'No names of months and days for the language', language);
  return known ?? fallbackLanguage;
}

function asIfUtc(date: Date): number {
  return date.getTime() - date.getTimezoneOffset() * MINUTE_MS;
}

/**
 * In local time, with the names of the interface's language. Whatever in the pattern is no token is copied. But patterns
 * are English: where a space joins a name to its neighbour, other languages write "3. März" and "3 de marzo".
 */
export function formatDate(time: Date | number, pattern: string): string {
  const date = new Date(time);
  const { language } = getLocale();
  const parts = /MMM|ddd/.test(pattern) ? getFormat(language, pattern).formatToParts(asIfUtc(date)) : [];
  const indexOf = (token = '') => parts.findIndex(({ type }) => type in (fields[token] ?? {}));
  const text = pattern
    .split(anyToken)
    .map((piece, index, pieces) => {
      if (piece !== ' ' || language.startsWith('en'))
        return numbers[piece]?.(date) ?? parts[indexOf(piece)]?.value ?? piece;
      const [before, after] = [indexOf(pieces[index - 1]), indexOf(pieces[index + 1])];
      return before >= 0 && after === before + 2 ? parts[before + 1]?.value : piece;
    })
    .join('');
  // A day's name that begins a text stands beside "Today" and "Tomorrow".
  return pattern.startsWith('ddd') ? changeCase(text, PostProcessors.Capitalize, language) : text;
}
