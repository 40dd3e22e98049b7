import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import type { Pages } from '../../core/pages';
import { mapPages } from '../../core/pages';
import type { ContentFilter } from '../../model/catalog/ContentFilter';
import { isReel } from '../../model/media/guards';
import type { ReelObject } from '../../model/media/ReelObject';

const PAGE_SIZE = 100;

/** All of the filter, or else the one reel. The first page reaches as far as the reel that was pressed. */
export async function* openFeed(id?: string, filter?: ContentFilter): Pages<ReelObject> {
  if (!filter) {
    if (!id) Log.error('Reels', 'Neither a reel nor a filter');
    return id ? [await mw.catalog.getReelById(id)] : [];
  }
  const pages = mapPages(mw.catalog.getContent([filter], { pageSize: PAGE_SIZE }), (page) => page.filter(isReel));
  const first: ReelObject[] = [];
  do {
    const { value, done } = await pages.next();
    first.push(...value);
    if (done) return first;
  } while (id && !first.some((reel) => reel.id === id));
  yield first;
  return yield* pages;
}
