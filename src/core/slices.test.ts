/*
 * Shows that a waiting timer gets in between slices, but not during work that fits one.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { forEachInSlices } from './slices';

afterEach(() => void vi.restoreAllMocks());

test.each([
  { work: 'short', itemMs: 0.1, order: [1, 2, 3, 4, 'key'] },
  { work: 'long', itemMs: 2, order: [1, 2, 'key', 3, 4] },
])('a key that is pressed during $work work is handled as $order', async ({ itemMs, order }) => {
  let nowMs = 0;
  // Time moves only in the visits: 2 ms each make 4 after two items, past the 3 ms slice.
  vi.spyOn(performance, 'now').mockImplementation(() => nowMs);
  const handled: unknown[] = [];
  const key = new Promise((resolve) => setTimeout(() => resolve(handled.push('key'))));

  await forEachInSlices([1, 2, 3, 4], (item) => {
    nowMs += itemMs;
    handled.push(item);
  });
  await key;

  expect(handled).toEqual(order);
});
