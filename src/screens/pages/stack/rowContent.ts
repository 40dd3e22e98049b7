import { isComponentFilterBased } from '../../../cms/componentKinds';
import { ComponentType } from '../../../cms/componentTypes';
import { requiresSwimlaneDynamicTitle } from '../../../cms/filterRules';
import type { Menu } from '../../../cms/Menu';
import { getMenuKey, isMenu } from '../../../cms/Menu';
import type { Component } from '../../../cms/Page';
import { getSwimlaneLimits, isSwimlaneWithTallTiles, isVerticalSwimlane } from '../../../cms/swimlaneHelpers';
import { mw } from '../../../core/mw';
import type { Pages } from '../../../core/pages';
import {
  createAsyncIteratorFromPromise,
  createEmptyAsyncIterator,
  defaultPageSize,
  mapPages,
} from '../../../core/pages';
import { broadcastNowMs } from '../../../core/serverClock';
import { doNothing } from '../../../core/stableDefaults';
import { ContentQueryFlags, SpecialFilter, VodFilter } from '../../../model/catalog/ContentFilter';
import { isChannel } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { isPCDisabled } from '../../../model/parental/PCPolicy';
import type { Swimlane } from '../../browse/data/Swimlane';
import { SwimlaneItemType } from '../../browse/data/Swimlane';
import type { SwimlaneContent } from '../../browse/data/SwimlaneLoader';
import type { BannerItem } from '../banners/bannerItem';
import { loadLaterRows } from '../rows/loadLaterRows';
import { getComponentLimit } from '../swimlanes/contentLimits';
import { RowKind } from './RowKind';
import { findFirstFilter, getRowKind } from './rowKinds';

const LARGE_PAGE_SIZE = 50;

/** The row of a component before it has loaded. */
export function describeSwimlane(component: Component, index: number): Swimlane<never> {
  const { title, type, settings = {} } = component;
  return {
    id: `pagoracomponent_${index}_${title}_${type}`,
    title,
    component,
    itemType: isVerticalSwimlane(component)
      ? SwimlaneItemType.Vertical
      : isSwimlaneWithTallTiles(component)
        ? SwimlaneItemType.Tall
        : SwimlaneItemType.Default,
    isOnNow: findFirstFilter(component)?.value === SpecialFilter.OnNow,
    showsProgrammes: type === ComponentType.SwimlaneChannels,
    isPlayedDirectly: settings.directPlayback,
    showEpisodeTitle: settings.showEpisodeTitle ? true : undefined,
    items: [],
  };
}

export function describeContent(component: Component, flags?: ContentQueryFlags): SwimlaneContent<BannerItem> {
  const { title } = component;
  const filter = findFirstFilter(component);
  return {
    tag: title,
    dataFetcherFactory: () => openContent(component, flags),
    limit: getComponentLimit(component),
    getKey: (item) => (isMenu(item) ? getMenuKey(item) : item.id),
    getTitle:
      filter && requiresSwimlaneDynamicTitle(filter)
        ? () => mw.catalog.getSwimlaneDynamicTitle(filter) || title
        : undefined,
  };
}

function openContent(component: Component, flags?: ContentQueryFlags): Pages<BannerItem> {
  const kind = getRowKind(component);
  return kind === undefined ? createEmptyAsyncIterator() : openers[kind](component, flags);
}

const openers: Record<RowKind, (component: Component, flags?: ContentQueryFlags) => Pages<BannerItem>> = {
  [RowKind.Media](component, flags) {
    const pages = openMedia(component, flags);
    if (component.type === ComponentType.SwimlaneChannels) return mapPages(pages, askGuide);
    return mw.configuration.lockedItemsHidden ? withLaterRows(pages, component) : pages;
  },
  [RowKind.Menu]: (component) => createAsyncIteratorFromPromise(fetchMenu(component)),
  [RowKind.Reels]: openLaterMedia,
  [RowKind.HighlightedBanner]: openLaterMedia,
};

function openLaterMedia(component: Component, flags?: ContentQueryFlags): Pages<MediaObject> {
  return withLaterRows(openMedia(component, flags), component);
}

function openMedia(component: Component, flags?: ContentQueryFlags): Pages<MediaObject> {
  if (!isComponentFilterBased(component)) return createEmptyAsyncIterator();
  const { dataSource, settings = {} } = component;
  const { itemsLimit = 0, filterParameters, sorting, osSdkParameters } = settings;
  const isCut = itemsLimit > 0 && itemsLimit < Infinity;
  return mw.catalog.getContent(dataSource.filters, {
    pageSize: choosePageSize(component),
    contentQueryFlags: isSwimlaneWithTallTiles(component) ? ContentQueryFlags.ShortSynopsis : flags,
    swimlaneLimits: { ...getSwimlaneLimits(component), mediaLimit: isCut ? itemsLimit + 1 : 0 },
    filter: Object.values(VodFilter).find((filter) => filter === settings.filter),
    filterParameters,
    sorting,
    osSdkParameters,
  });
}

function choosePageSize(component: Component): number {
  // Much of each page may be left out for a child.
  if (mw.configuration.lockedItemsHidden && !isPCDisabled()) return LARGE_PAGE_SIZE;
  const limit = getComponentLimit(component);
  // One item more than the row shows tells whether there are others, and must not cost a page of its own.
  return limit > 0 && limit % defaultPageSize === 0 ? defaultPageSize + 1 : defaultPageSize;
}

async function fetchMenu(component: Component): Promise<Menu[]> {
  const { fetchMenuEntries } = await loadLaterRows();
  return fetchMenuEntries(component);
}

async function* withLaterRows(pages: Pages<MediaObject>, component: Component): Pages<MediaObject> {
  const { createPCUnlockedAsyncIterator, endWhenBarren } = await loadLaterRows();
  const unlocked = createPCUnlockedAsyncIterator((item) => item.isBlocked(), pages, component);
  const limit = getComponentLimit(component);
  return yield* limit > 0 && limit < Infinity ? endWhenBarren(unlocked) : unlocked;
}

/** One request for all channels, which their tiles then find under way. */
function askGuide(items: MediaObject[]): MediaObject[] {
  const now = new Date(broadcastNowMs());
  mw.catalog.getEPG({ channels: items.filter(isChannel), startTime: now, endTime: now }).catch(doNothing);
  return items;
}
