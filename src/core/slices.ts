import { delay } from './timers';

/** Less than half of the 8 ms that a key may wait: the last slice of one job and the first of the next share a task. */
const SLICE_MS = 3;

/**
 * Visits the items in order, and lets keys and frames in whenever it has worked for a few milliseconds. Work that fits
 * one slice is done before the call returns. A visit is never cut, so make the items small.
 */
export async function forEachInSlices<Item>(items: Iterable<Item>, visit: (item: Item) => void): Promise<void> {
  let sliceEndMs = performance.now() + SLICE_MS;
  for (const item of items) {
    if (performance.now() >= sliceEndMs) {
      await delay(0);
      sliceEndMs = performance.now() + SLICE_MS;
    }
    visit(item);
  }
}
