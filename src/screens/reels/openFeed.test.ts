/*
 * Checks where openFeed cuts its pages, by reading it to the end against a fake catalog.
 */
import { expect, it } from 'vitest';
import { createAsyncIteratorFromArray } from '../../core/pages';
import { BaseMetadata } from '../../model/media/metadata';
import { PreviewObject } from '../../model/media/PreviewObject';
import { ReelObject } from '../../model/media/ReelObject';
import { filterOf } from '../../testing/catalogStage';
import { bindFakeMiddleware } from '../../testing/fakeMiddleware';
import { openFeed } from './openFeed';

// The catalog gives ab, cd and e. For d the first two are joined, and for a reel that is never
// found everything ends up in one page.
it.each([
  { pressed: undefined, pages: ['ab', 'cd', 'e'] },
  { pressed: 'd', pages: ['abcd', 'e'] },
  { pressed: 'gone', pages: ['abcde'] },
])('begins with as many pages as it takes to show the reel $pressed', async ({ pressed, pages }) => {
  const getContent = () => createAsyncIteratorFromArray([...'abcde'].map(reelOf), 2);
  bindFakeMiddleware({ catalog: { getContent } });
  const feed = openFeed(pressed, filterOf('reels'));
  const read: string[] = [];
  // Calls next by hand because the last page arrives as the return value, together with done, and
  // a for await loop would drop it.
  for (let isDone = false; !isDone; ) {
    const { value, done = false } = await feed.next();
    read.push(value.map(({ id }) => id).join(''));
    isDone = done;
  }
  expect(read).toEqual(pages);
});

function reelOf(id: string): ReelObject {
  return new ReelObject({ id, name: id, metadata: new BaseMetadata(), preview: new PreviewObject(id) });
}
