import { expect, test } from 'vitest';
import { formatDate } from './formatDate';

test.each([
  { pattern: 'HH:mm', text: '09:05' },
  { pattern: 'DD/MM/YYYY', text: '07/03/2025' },
  { pattern: 'ddd, MMM D', text: 'Fri, Mar 7' },
  { pattern: 'dddd D MMMM', text: 'Friday 7 March' },
])('$pattern gives $text', ({ pattern, text }) => {
  expect(formatDate(new Date(2025, 2, 7, 9, 5), pattern)).toBe(text);
});
