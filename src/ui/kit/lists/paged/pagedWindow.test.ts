/*
 * Tables for the arithmetic of a paged row: its pages, and where a selection or the focus moves
 * its window.
 */
import { expect, it } from 'vitest';
import { getFirstIndexForFocus, getFirstIndexForSelection, getPages } from './pagedWindow';

// In the last case the window reaches the end, 1 + 3 = 4, so page 1 is marked although 1 / 3
// rounds down to 0.
it.each([
  [7, 0, 3, 0],
  [7, 2, 3, 0],
  [7, 3, 3, 1],
  [7, 4, 3, 2],
  [4, 1, 2, 1],
])('%i tiles by threes, from %i on, make %i pages and mark page %i', (count, first, pageCount, currentPage) => {
  expect(getPages({ first, visible: 3, count })).toEqual({ pageCount, currentPage });
});

// Index 8 wants to stand in the middle, from 7 on, which is also the last place, 10 - 3. Index 7
// is in sight from 5, so nothing moves.
it.each([
  { index: 8, first: 0, next: 7 },
  { index: 1, first: 5, next: 0 },
  { index: 5, first: 0, next: 4 },
  { index: 7, first: 5, next: 5 },
  { index: -1, first: 5, next: 0 },
])('selecting $index moves the window from $first to $next', ({ index, first, next }) => {
  expect(getFirstIndexForSelection(index, { first, visible: 3, count: 10 })).toBe(next);
});

// The focus on 9 would want the window at 8 to show a tile after it, but the row ends there and
// the limit gives 7.
it.each([
  { index: 2, first: 0, lookAhead: 1, next: 1 },
  { index: 4, first: 3, lookAhead: 1, next: 3 },
  { index: 3, first: 3, lookAhead: 1, next: 2 },
  { index: 9, first: 7, lookAhead: 1, next: 7 },
  { index: 3, first: 3, lookAhead: 0, next: 3 },
  { index: 6, first: 3, lookAhead: 0, next: 4 },
])('the focus on $index, with $lookAhead in sight beside it, moves the window from $first to $next', (move) => {
  const { index, first, lookAhead, next } = move;
  expect(getFirstIndexForFocus(index, { first, visible: 3, count: 10 }, lookAhead)).toBe(next);
});
