import { mw } from '../core/mw';
import type { Pages } from '../core/pages';
import { mapPages } from '../core/pages';
import type { MediaObject } from '../model/media/MediaObject';
import { isPCMedia } from '../model/parental/parentalControl';
import { ComponentType } from './componentTypes';
import type { Component } from './Page';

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
