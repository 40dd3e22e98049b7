import { mw } from '../core/mw';
import type { Pages } from '../core/pages';
import { mapPages } from '../core/pages';
import type { MediaObject } from '../model/media/MediaObject';
import { isPCMedia } from '../model/parental/parentalControl';
import { ComponentType } from './componentTypes';
import type { Component } from './Page';

const MOST_BARREN_PAGES = 5;

/** Leaves out blocked items where the back office doesn't. An emptied page stays, so that page numbers hold. */
export function createPCUnlockedAsyncIterator<Item extends MediaObject>(
  isBlocked: (item: Item) => boolean,
  pages: Pages<Item>,
  component?: Component,
): Pages<Item> {
  const isLive =
    component?.type === ComponentType.SwimlaneLiveEvents || component?.type === ComponentType.SwimlaneChannels;
  if (isLive || !mw.configuration.lockedItemsHidden) return pages;
  return mapPages(pages, (page = []) => page.filter((item) => !(isPCMedia(item) && isBlocked(item))));
}

/** Ends a list in which page after page had nothing for the viewer: a folder for adults may have a thousand films. */
export async function* endWhenBarren<Item>(pages: Pages<Item>): Pages<Item> {
  for (let barrenCount = 0; barrenCount < MOST_BARREN_PAGES; ) {
    const { value, done } = await pages.next();
    if (done) return value;
    barrenCount = value.length > 0 ? 0 : barrenCount + 1;
    yield value;
  }
  return [];
}
