import { afterEach, describe, expect, it, vi } from 'vitest';
import { addDays } from '../../../core/dates';
import { HOUR_MS, MINUTE_MS } from '../../../core/time';
import { TimebarScale, tileWidth } from './TimebarScale';

afterEach(() => void vi.unstubAllEnvs());

// Seven days around the last Sunday of March, when the clocks of Warsaw lose an hour.
describe.each([
  { zone: 'Europe/Warsaw', hours: 7 * 24 - 1 },
  { zone: 'Asia/Kolkata', hours: 7 * 24 },
])('in $zone', ({ zone, hours }) => {
  const setUp = () => {
    vi.stubEnv('TZ', zone);
    const dates = Array.from({ length: 7 }, (_, day) => addDays(new Date(2025, 2, 27), day));
    return { dates, scale: new TimebarScale(dates) };
  };

  it('has a mark for each hour from the first local midnight on', () => {
    const { scale } = setUp();
    const marks = scale.getHourMarks().map((mark) => new Date(mark));
    expect(marks).toHaveLength(hours);
    expect(marks[0]).toEqual(new Date(2025, 2, 27));
    expect(marks.every((mark) => mark.getMinutes() === 0)).toBe(true);
  });

  it('leads to every day, and tells each minute where it has put it', () => {
    const { dates, scale } = setUp();
    for (const date of dates) {
      for (let timeMs = date.getTime(); timeMs < date.getTime() + 2 * HOUR_MS; timeMs += MINUTE_MS) {
        expect(scale.toTime(scale.toOffset(timeMs))).toBe(timeMs);
      }
    }
    const last = scale.toOffset(dates[6]?.getTime() ?? 0);
    expect(last).toBe((hours - 24) * tileWidth);
  });
});

it('puts a quarter to eleven at 752 points', () => {
  const scale = new TimebarScale([new Date(2025, 5, 10)]);
  expect(scale.toOffset(new Date(2025, 5, 10, 10, 45).getTime())).toBe(752);
});
