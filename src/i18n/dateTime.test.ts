import { afterEach, expect, it, vi } from 'vitest';
import { formatUTCDateString } from './dateFormats';
import { dateTime } from './dateTime';

afterEach(() => void vi.unstubAllEnvs());

it('counts calendar days over a change of the clocks', () => {
  vi.stubEnv('TZ', 'Europe/Berlin');
  const july = dateTime(new Date(2024, 6, 1));
  expect(july.add(167).format('YYYY-MM-DD HH:mm')).toBe('2024-12-15 00:00');
  expect(july.add(118).endOf().format('D MMM HH:mm:ss')).toBe('27 Oct 23:59:59');
});

it.each([
  ['America/Los_Angeles', '2024-03-07', 'March 7, 2024'],
  ['Asia/Tokyo', '2024-03-07T00:00:00', 'March 7, 2024'],
  ['UTC', 'unknown', ''],
])('in %s shows the air date "%s" as "%s"', (zone, text, expected) => {
  vi.stubEnv('TZ', zone);
  expect(formatUTCDateString(text, 'en')).toBe(expected);
});
