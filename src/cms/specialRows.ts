import { SpecialFilter } from '../model/catalog/ContentFilter';
import { isComponentFilterBased } from './componentKinds';
import type { Component } from './Page';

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
