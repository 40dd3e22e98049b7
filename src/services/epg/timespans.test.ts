import { afterEach, expect, test, vi } from 'vitest';
import { HOUR_MS } from '../../core/time';
import { fullRefreshWindow, timespansBetween } from './timespans';

afterEach(() => void vi.unstubAllEnvs());

test.each([
  { zone: 'Asia/Kolkata', from: '2025-06-10T14:10+05:30', hours: 6, first: '2025-06-10T12:00+05:30', lengths: [6, 6] },
  { zone: 'Europe/Berlin', from: '2025-03-30T01:30+01:00', hours: 6, first: '2025-03-30T00:00+01:00', lengths: [5, 6] },
  { zone: 'Europe/Berlin', from: '2025-10-26T02:30+01:00', hours: 6, first: '2025-10-26T00:00+02:00', lengths: [7, 6] },
  {
    zone: 'Europe/Berlin',
    from: '2025-03-30T01:30+01:00',
    hours: 2,
    first: '2025-03-30T00:00+01:00',
    lengths: [2, 1, 2, 2],
  },
  {
    zone: 'America/Santiago',
    from: '2025-09-06T22:00-04:00',
    hours: 6,
    first: '2025-09-06T18:00-04:00',
    lengths: [6, 5],
  },
  {
    zone: 'Australia/Lord_Howe',
    from: '2025-10-05T01:00+10:30',
    hours: 6,
    first: '2025-10-05T00:00+10:30',
    lengths: [5.5, 6],
  },
  { zone: 'UTC', from: '2025-06-10T21:00Z', hours: 5, first: '2025-06-10T20:00Z', lengths: [4, 5] },
])('in $zone, the $hours-hour timespans from $from on last $lengths hours', ({ zone, from, hours, first, lengths }) => {
  vi.stubEnv('TZ', zone);
  const start = new Date(from);
  const timespans = timespansBetween(start, new Date(+start + 5 * HOUR_MS), hours);

  expect(timespans[0]?.startMs).toBe(Date.parse(first));
  expect(timespans.map(({ startMs, endMs }) => (endMs - startMs) / HOUR_MS)).toEqual(lengths);
});

test.each([
  { now: '2025-06-11T00:10+02:00', start: '2025-06-10T18:00+02:00', end: '2025-06-11T12:00+02:00' },
  { now: '2025-03-30T06:00+02:00', start: '2025-03-30T00:00+01:00', end: '2025-03-30T18:00+02:00' },
  { now: '2025-10-25T23:00+02:00', start: '2025-10-25T12:00+02:00', end: '2025-10-26T06:00+01:00' },
])('a full refresh at $now covers three whole timespans', ({ now, start, end }) => {
  vi.stubEnv('TZ', 'Europe/Berlin');
  expect(fullRefreshWindow(Date.parse(now), 6, 3)).toEqual({ startTime: new Date(start), endTime: new Date(end) });
});
