import { expect, it } from 'vitest';
import { cutText, EllipsizeAccuracy, ellipsize } from './ellipsize';
import type { TextMeasurer } from './TextMeasurer';

const GREETING = 'Hello brave new world';
const byWord = { accuracy: EllipsizeAccuracy.Word };

it.each([
  [GREETING, 12, {}, 'Hello bra...'],
  [GREETING, 12, { wordThreshold: 4 }, 'Hello...'],
  [GREETING, 12, byWord, 'Hello...'],
  [GREETING, 9, { wordThreshold: 0 }, 'Hello...'],
  [GREETING, 6, byWord, 'Hel...'],
  [GREETING, 2, {}, '...'],
  ['Lighthouse', 8, byWord, 'Light...'],
  ['One,   two three', 11, byWord, 'One...'],
  ['One     two', 10, {}, 'One...'],
  ['ab🌊🌊🌊', 6, {}, 'ab...'],
  ['A', 0, {}, 'A'],
])('cuts "%s" to a room of %i with %o', (text, roomEnd, rule, shown) => {
  expect(cutText(text, roomEnd, rule)).toBe(shown);
});

it.each([
  [1, 'Hello...'],
  [2, 'Hello brave...'],
  [3, GREETING],
])('gives the last of %i allowed lines the room of the longest', async (maxLines, shown) => {
  const starts = [0, 6, 16, 21];
  const measurer: TextMeasurer = {
    measureLine: async (_box, index) => ({ lineCount: 3, start: starts[index], end: starts[index + 1] }),
  };
  const box = { text: GREETING, width: 100, style: { fontFamily: 'any', fontSize: 10 } };
  expect(await ellipsize(measurer, box, maxLines)).toBe(shown);
});
