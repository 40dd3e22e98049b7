import type { SwimlaneLimits } from '../model/catalog/ContentFilter';
import { SpecialFilter } from '../model/catalog/ContentFilter';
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

/** The operator's applications for the device, which it lists by itself. */
export function isApplicationsComponent(component: Component): boolean {
  return startsWithFilter(component, SpecialFilter.OsSdk);
}

function startsWithFilter(component: Component, value: SpecialFilter): boolean {
  return isComponentFilterBased(component) && component.dataSource.filters[0]?.value === value;
}
