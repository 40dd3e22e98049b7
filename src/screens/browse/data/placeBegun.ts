import { mw } from '../../../core/mw';
import type { MediaObject } from '../../../model/media/MediaObject';

/** Not every back office says in a list where the viewer has left its items. Answers those that get their place here. */
export function placeBegun(items: readonly MediaObject[]): readonly MediaObject[] {
  const { continueWatchingList = [] } = mw.customer.currentProfile ?? {};
  return items.filter((item) => {
    const begun = item.bookmark === 0 ? continueWatchingList.find((held) => held.equals(item)) : undefined;
    if (!begun?.bookmark) return false;
    item.setLocalBookmark(begun.bookmark);
    return true;
  });
}
