import { expect, onTestFinished, test, vi } from 'vitest';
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
  { language: 'de', texts: ['7. März', '7. März 2025', 'Fr., 7. März', 'Freitag'] },
  { language: 'es', texts: ['7 de marzo', '7 de marzo de 2025', 'Vie, 7 mar', 'Viernes'] },
  { language: 'fr', texts: ['7 mars', '7 mars 2025', 'Ven. 7 mars', 'Vendredi'] },
  { language: 'he', texts: ['7 במרץ', '7 במרץ 2025', 'יום ו׳, 7 במרץ', 'יום שישי'] },
  { language: 'pt', texts: ['7 de março', '7 de março de 2025', 'Sex., 7 de mar.', 'Sexta-feira'] },
  { language: 'pt-PT', texts: ['7 de março', '7 de março de 2025', 'Sexta, 7 de março', 'Sexta-feira'] },
  { language: 'ru', texts: ['7 марта', '7 марта 2025', 'Пт, 7 мар.', 'Пятница'] },
])('a day is written as "$language" writes it', ({ language, texts }) => {
  publishLocale(language, 'ltr');
  onTestFinished(() => publishLocale('en', 'ltr'));
  const patterns = ['D MMMM', 'D MMMM YYYY', 'ddd D MMM', 'dddd'];
  expect(patterns.map((pattern) => formatDate(new Date(2025, 2, 7), pattern))).toEqual(texts);
});

test.each([
  { hour: 0, pattern: 'h:mm A', text: '12:05 AM' },
  { hour: 12, pattern: 'h:mm a', text: '12:05 pm' },
  { hour: 21, pattern: 'hh:mm A', text: '09:05 PM' },
])('a twelve-hour clock shows $text in hour $hour', ({ hour, pattern, text }) => {
  expect(formatDate(new Date(2025, 2, 7, hour, 5), pattern)).toBe(text);
});

test('names the days of the time zone that the device has changed to', () => {
  onTestFinished(() => void vi.unstubAllEnvs());
  const texts = ['America/New_York', 'Asia/Tokyo'].map((zone) => {
    vi.stubEnv('TZ', zone);
    return formatDate(Date.UTC(2025, 2, 7, 18), 'dddd D');
  });
  expect(texts).toEqual(['Friday 7', 'Saturday 8']);
});
