/*
 * Checks how a list is cut into pages, and that reading the pages whole gives the list back, or
 * the failure of the page that failed.
 */
import { expect, it } from 'vitest';
import { createAsyncIteratorFromArray, createAsyncIteratorFromPromise, fetchWholeGeneratorContent } from './pages';

// A last page is one that is not full: two items in pages of 2 give one full page, then an empty
// last one.
it.each([
  { items: [1, 2, 3], size: undefined, yielded: [], last: [1, 2, 3] },
  { items: [1, 2, 3], size: 2, yielded: [[1, 2]], last: [3] },
  { items: [1, 2], size: 2, yielded: [[1, 2]], last: [] },
  { items: [1, 2], size: 0, yielded: [], last: [] },
  { items: undefined, size: 2, yielded: [], last: [] },
])(
  'cuts $items into pages of $size, and reads them whole with the last one',
  async ({ items, size, yielded, last }) => {
    const pages = createAsyncIteratorFromArray(items, size);
    // Yielded pages come with `done: false`; the last arrives as the return value.
    for (const value of yielded) expect(await pages.next()).toEqual({ done: false, value });
    expect(await pages.next()).toEqual({ done: true, value: last });

    expect(await fetchWholeGeneratorContent(createAsyncIteratorFromArray(items, size))).toEqual(
      [...yielded, last].flat(),
    );
  },
);

it('fails with the page that fails, rather than answering a shorter list', async () => {
  const pages = createAsyncIteratorFromPromise(Promise.reject(new Error('offline')));
  await expect(fetchWholeGeneratorContent(pages)).rejects.toThrow('offline');
});
