/*
 * Checks where a scroll view goes to bring one element into sight, always from offset 200 with 100
 * of 1000 visible.
 */
import { expect, it } from 'vitest';
import { offsetToReveal } from './scrollGeometry';

// The second case: 320 + 10 - 100 gives 230, which stays below the limit 300 - 10, so 230 is the
// answer.
it.each([
  ['stays for an element in sight', 240, 260, {}, 200],
  ['shows one further on with its margin', 300, 320, {}, 230],
  ['shows one further back with its margin', 190, 210, {}, 180],
  ['shows the start of one that is longer than the view', 400, 600, {}, 400],
  ['shows the heading above the first', 60, 80, { isFirst: true }, 0],
  ['keeps the first in sight under a heading that is too tall', 150, 170, { isFirst: true }, 140],
  ['shows the text below the last', 910, 930, { isLast: true }, 900],
])('a scroll view %s', (_title, start, end, place, expected) => {
  const options = { margin: 10, isFirst: false, isLast: false, ...place };
  expect(offsetToReveal({ start, end }, { offset: 200, visible: 100, total: 1000 }, options)).toBe(expected);
});
