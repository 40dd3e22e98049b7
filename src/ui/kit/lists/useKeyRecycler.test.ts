/*
 * Checks that keys are passed on between two calls of one recycler.
 */
import { expect, it } from 'vitest';
import { createKeyRecycler } from './useKeyRecycler';

it('gives the keys of items that left to those that entered, and leaves the others their place', () => {
  const recycle = createKeyRecycler();
  recycle(['a', 'b', 'c'], String);
  // `a` leaves key 0 to `d`; `e` finds none free and gets 3.
  const { sortedNodes, keyMap } = recycle(['b', 'c', 'd', 'e'], String);
  expect(sortedNodes).toEqual(['d', 'b', 'c', 'e']);
  expect(Object.fromEntries(keyMap)).toEqual({ d: 0, b: 1, c: 2, e: 3 });
});
