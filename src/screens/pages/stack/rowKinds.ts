import { isComponentFilterBased } from '../../../cms/componentKinds';
import { ComponentType } from '../../../cms/componentTypes';
import type { Component } from '../../../cms/Page';
import type { ContentFilter } from '../../../model/catalog/ContentFilter';
import { isBigScreen, isDesktopBrowser, isMobile } from '../../../platform/flags';
import { findListEvent } from '../../../services/catalog/specialContent';
import type { Swimlane } from '../../browse/data/Swimlane';
import type { BannerItem } from '../banners/bannerItem';
import { isComponentDataSourceMediaFoldersBased, isComponentDataSourceMenuBased } from './componentPredicates';
import { RowKind } from './RowKind';

export type PageSwimlane = Swimlane<BannerItem>;

export const MEDIA_TYPES = [
  ComponentType.VarnelNode,
  ComponentType.Custom,
  ComponentType.Filterng,
  ComponentType.Swimlane,
  ComponentType.SwimlaneChannels,
  ComponentType.SwimlaneExtended,
  ComponentType.SwimlaneLiveEvents,
  ComponentType.SwimlaneSports,
  ComponentType.SwimlaneWithHighlightedBanner,
  ComponentType.FolderSwimlane,
];

export const isTelevision = isBigScreen && !isDesktopBrowser;

/** None for a component that this device doesn't show as a row. */
export function getRowKind(component: Component): RowKind | undefined {
  const { type } = component;
  if (isComponentDataSourceMenuBased(component)) {
    return type === ComponentType.SwimlaneMenu || isMobile ? RowKind.Menu : undefined;
  }
  if (!isComponentFilterBased(component)) return undefined;
  if (type === ComponentType.SwimlaneReels) return isMobile ? RowKind.Reels : undefined;
  if (type === ComponentType.SwimlaneWithHighlightedBanner && isTelevision) return RowKind.HighlightedBanner;
  if (type === ComponentType.FolderSwimlane && isComponentDataSourceMediaFoldersBased(component)) return RowKind.Menu;
  return MEDIA_TYPES.includes(type) ? RowKind.Media : undefined;
}

export function isProfileList(component: Component): boolean {
  const filter = findFirstFilter(component);
  return filter?.isSpecial === true && findListEvent(filter.value) !== undefined;
}

export function findFirstFilter(component: Component): ContentFilter | undefined {
  return isComponentFilterBased(component) ? component.dataSource.filters[0] : undefined;
}

export function getSwimlaneKind({ component }: PageSwimlane): RowKind {
  return (component && getRowKind(component)) ?? RowKind.Media;
}

/** Folders have no pictures, and their names inside. */
export function isFolderSwimlane({ component }: PageSwimlane): boolean {
  return component !== undefined && isComponentDataSourceMediaFoldersBased(component);
}

export function isMediaSwimlane(swimlane: PageSwimlane): swimlane is Swimlane {
  return getSwimlaneKind(swimlane) !== RowKind.Menu;
}
