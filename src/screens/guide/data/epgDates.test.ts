import { afterEach, expect, test, vi } from 'vitest';
import { getEpgBoundaries, getEpgDates } from './epgDates';

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllEnvs();
});

function set(zone: string, now: string): void {
  vi.stubEnv('TZ', zone);
  vi.useFakeTimers({ now: new Date(now) });
}

test("the guide's days are local midnights, over the end of a month too", () => {
  set('Europe/Berlin', '2025-04-30T23:59+02:00');
  const read = (pastDays: number, futureDays: number) =>
    getEpgDates(pastDays, futureDays).map((date) => `${date}`.slice(4, 21));
  expect(read(0, 0)).toEqual(['Apr 30 2025 00:00']);
  expect(read(1, 1)).toEqual(['Apr 29 2025 00:00', 'Apr 30 2025 00:00', 'May 01 2025 00:00']);
});

test('a day that has no midnight takes none from the others', () => {
  set('Asia/Beirut', '2025-03-30T12:00Z');
  expect(getEpgDates(1, 1).map((date) => date.getHours())).toEqual([0, 1, 0]);
});

test.each([
  { what: 'the day of 23 hours', zone: 'Europe/Berlin', now: '2025-03-30T12:00Z', last: '2025-03-30T23:30+02:00' },
  { what: 'the day of 25 hours', zone: 'Europe/Berlin', now: '2025-10-26T12:00Z', last: '2025-10-26T23:30+01:00' },
  { what: 'a zone with half hours', zone: 'Asia/Kolkata', now: '2025-06-10T12:00Z', last: '2025-06-10T23:30+05:30' },
])('on $what the guide ends with the half hour before midnight', ({ zone, now, last }) => {
  set(zone, now);
  expect(getEpgBoundaries(0, 0)[1]).toEqual(new Date(last));
});
