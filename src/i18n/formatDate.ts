import { Log } from '../core/log';
import { padTimeWithZeroes } from '../core/time';
import { fallbackLanguage } from './i18n';
import { getLocale } from './locale';

const hourOfTwelve = (date: Date) => date.getHours() % 12 || 12;

const nameFormats = new Map<string, Intl.DateTimeFormat>();

// Making a formatter takes milliseconds on a television, so each is made once.
function nameOf(date: Date, field: 'month' | 'weekday', length: 'short' | 'long'): string {
  const { language } = getLocale();
  const key = `${language} ${field} ${length}`;
  // Beside a day, as in every pattern, a month has another ending in Russian.
  const format =
    nameFormats.get(key) ??
    new Intl.DateTimeFormat(withNames(language), { [field]: length, ...(field === 'month' && { day: 'numeric' }) });
  nameFormats.set(key, format);
  return format.formatToParts(date).find(({ type }) => type === field)?.value ?? '';
}

// Left to itself, the engine would take the device's language in place of one that it doesn't know.
function withNames(language: string): string {
  const [known] = Intl.DateTimeFormat.supportedLocalesOf(language.replace('_', '-'));
  if (!known) Log.error('formatDate', 'No names of months and days for the language', language);
  return known ?? fallbackLanguage;
}

/** Longest first, so that "MMM" is not read as "MM" and "M". */
const tokens: Readonly<Record<string, (date: Date) => string>> = {
  YYYY: (date) => String(date.getFullYear()),
  YY: (date) => padTimeWithZeroes(date.getFullYear() % 100),
  MMMM: (date) => nameOf(date, 'month', 'long'),
  MMM: (date) => nameOf(date, 'month', 'short'),
  MM: (date) => padTimeWithZeroes(date.getMonth() + 1),
  M: (date) => String(date.getMonth() + 1),
  dddd: (date) => nameOf(date, 'weekday', 'long'),
  ddd: (date) => nameOf(date, 'weekday', 'short'),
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

const anyToken = new RegExp(Object.keys(tokens).join('|'), 'g');

/** In local time, with the names of the interface's language. Whatever in the pattern is no token is copied. */
export function formatDate(time: Date | number, pattern: string): string {
  const date = new Date(time);
  return pattern.replace(anyToken, (token) => tokens[token]?.(date) ?? token);
}
