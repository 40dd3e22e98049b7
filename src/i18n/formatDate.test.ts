import { expect, onTestFinished, test } from 'vitest';
import { formatDate } from './formatDate';
import { publishLocale } from './locale';

test.each([
  { pattern: 'HH:mm', text: '09:05' },
  { pattern: 'DD/MM/YYYY', text: '07/03/2025' },
  { pattern: 'M/D/YY H:mm', text: '3/7/25 9:05' },
  { pattern: 'ddd, MMM D', text: 'Fri, Mar 7' },
  { pattern: 'dddd D MMMM', text: 'Friday 7 March' },
])('$pattern gives $text', ({ pattern, text }) => {
  expect(formatDate(new Date(2025, 2, 7, 9, 5), pattern)).toBe(text);
});

test.each([
  { language: 'ru', text: '7 марта' },
  { language: 'he', text: '7 מרץ' },
])('a month beside its day is $text in "$language"', ({ language, text }) => {
  publishLocale(language, 'ltr');
  onTestFinished(() => publishLocale('en', 'ltr'));
  expect(formatDate(new Date(2025, 2, 7), 'D MMMM')).toBe(text);
});

test.each([
  { hour: 0, pattern: 'h:mm A', text: '12:05 AM' },
  { hour: 12, pattern: 'h:mm a', text: '12:05 pm' },
  { hour: 21, pattern: 'hh:mm A', text: '09:05 PM' },
])('a twelve-hour clock shows $text in hour $hour', ({ hour, pattern, text }) => {
  expect(formatDate(new Date(2025, 2, 7, hour, 5), pattern)).toBe(text);
});
