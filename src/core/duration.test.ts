import { expect, it } from 'vitest';
import { durationToSeconds, parseDuration } from './duration';

it.each([
  ['P1M', 30 * 86_400],
  ['PT1M', 60],
  ['P2W', 14 * 86_400],
  ['P1Y1DT2H3M4,5S', 366 * 86_400 + 7384.5],
  ['', 0],
  ['one month', 0],
])('reads "%s" as %d seconds', (text, seconds) => {
  expect(durationToSeconds(text)).toBe(seconds);
});

it('names only the parts that count', () => {
  expect(parseDuration('P0Y3M0D')).toEqual([{ count: 3, unit: 'months' }]);
});
