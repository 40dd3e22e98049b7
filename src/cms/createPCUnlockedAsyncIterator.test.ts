/*
 * Checks two wrappers around a list of pages: one takes blocked items out of each page, the other
 * ends a list that stays empty. Both run on short lists in memory.
 */
import { expect, test } from 'vitest';
import { createAsyncIteratorFromArray, fetchWholeGeneratorContent } from '../core/pages';
import type { MediaObject } from '../model/media/MediaObject';
import { MediaType } from '../model/media/mediaTypes';
import { bindFakeMiddleware } from '../testing/fakeMiddleware';
import { ComponentDataSourceType, ComponentType } from './componentTypes';
import { createPCUnlockedAsyncIterator, endWhenBarren } from './createPCUnlockedAsyncIterator';
import type { Component } from './Page';

const film = (id: string) => ({ id, getType: () => MediaType.Title }) as MediaObject;

// With two items to a page, the first page holds both blocked films and the second the free one.
// Filtering therefore gives the sizes 0 and 1, and leaving the list alone gives 2 and 1.
test.each([
  { lockedItemsHidden: true, type: ComponentType.Swimlane, sizes: [0, 1] },
  { lockedItemsHidden: true, type: ComponentType.SwimlaneChannels, sizes: [2, 1] },
  { lockedItemsHidden: false, type: ComponentType.Swimlane, sizes: [2, 1] },
])(
  'a $type whose first page is blocked has pages of $sizes (locked items hidden: $lockedItemsHidden)',
  async ({ lockedItemsHidden, type, sizes }) => {
    bindFakeMiddleware({ configuration: { lockedItemsHidden } });
    const component: Component = { title: '', type, dataSource: { type: ComponentDataSourceType.None } };
    const source = createAsyncIteratorFromArray(['blocked', 'blocked', 'free'].map(film), 2);
    const pages = createPCUnlockedAsyncIterator(({ id }) => id === 'blocked', source, component);
    expect([await pages.next(), await pages.next()].map(({ value }) => value.length)).toEqual(sizes);
  },
);

test('a list ends after five pages in a row without an item', async () => {
  async function* read() {
    // The third page resets the count after two empty ones. The five empty pages that follow end
    // the list, so the returned 2 is not reached.
    yield* [[], [], [1], [], [], [], [], []];
    return [2];
  }
  expect(await fetchWholeGeneratorContent(endWhenBarren<number>(read()))).toEqual([1]);
});
