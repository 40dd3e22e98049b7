import { mw } from '../core/mw';
import type { Pages } from '../core/pages';
import { mapPages } from '../core/pages';
import type { SwimlaneLimits } from '../model/catalog/ContentFilter';
import { SpecialFilter } from '../model/catalog/ContentFilter';
import type { MediaObject } from '../model/media/MediaObject';
import { isPCMedia } from '../model/parental/parentalControl';
import { isComponentFilterBased } from './componentKinds';
import { ComponentOrientation, ComponentType } from './componentTypes';
import type { Component, FilterComponent } from './Page';

export function isVerticalSwimlane(component?: Component): boolean {
  return component?.settings?.orientation === ComponentOrientation.Vertical;
}

export function isSwimlaneWithTallTiles(component?: Component): boolean {
  return component?.type === ComponentType.SwimlaneExtended;
}

export function getSwimlaneLimits({ dataSource, settings }: FilterComponent): SwimlaneLimits {
  const [filter] = dataSource.filters;
  return {
    requestedSwimlaneLimit: filter?.requestedSwimlaneLimit,
    index: filter?.index,
    mediaLimit: settings?.itemsLimit,
  };
}

export function isContinueWatchingComponent(component: Component): boolean {
  return startsWithFilter(component, SpecialFilter.ContinueWatching);
}

export function isWatchListComponent(component: Component): boolean {
  return startsWithFilter(component, SpecialFilter.WatchList);
}

/** Leaves out blocked items where the back office doesn't. An emptied page stays, so that page numbers hold. */
export function createPCUnlockedAsyncIterator<Item extends MediaObject>(
  isBlocked: (item: Item) => boolean,
  pages: Pages<Item>,
  component?: Component,
): Pages<Item> {
  const isLive =
    component?.type === ComponentType.SwimlaneLiveEvents || component?.type === ComponentType.SwimlaneChannels;
  if (isLive || !mw.configuration.isPellagon()) return pages;
  return mapPages(pages, (page = []) => page.filter((item) => !(isPCMedia(item) && isBlocked(item))));
}

function startsWithFilter(component: Component, value: SpecialFilter): boolean {
  return isComponentFilterBased(component) && component.dataSource.filters[0]?.value === value;
}
