/*
 * Checks both ends of a range against each other, including ranges with an open end.
 */
import { expect, it } from 'vitest';
import { withEnd, withStart } from './dateRange';

const may = (day: number) => new Date(2026, 4, day);
const range = { start: may(10), end: may(20) };

// `toEqual` ignores keys that are undefined, so an open end may be present as `undefined` or
// missing.
it('moves the other end only when it is passed, and leaves an open one open', () => {
  expect(withStart(range, may(15))).toEqual({ start: may(15), end: may(20) });
  expect(withStart(range, may(25))).toEqual({ start: may(25), end: may(25) });
  expect(withStart({}, may(25))).toEqual({ start: may(25) });
  expect(withEnd(range, may(15))).toEqual({ start: may(10), end: may(15) });
  expect(withEnd(range, may(5))).toEqual({ start: may(5), end: may(5) });
  expect(withEnd({}, may(5))).toEqual({ end: may(5) });
});
