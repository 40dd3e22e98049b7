/*
 * Answers two questions about a component: whether its type may refresh itself, which a fixed list
 * decides, and whether its data source carries filters, which the shape of the source decides.
 */
import { ComponentType } from './componentTypes';
import type { Component, ComponentDataSource, FilterComponent, FilterDataSource } from './Page';

const autoRefreshingTypes = [
  ComponentType.Swimlane,
  ComponentType.Grid,
  ComponentType.SwimlaneWithHighlightedBanner,
  ComponentType.SwimlaneLiveEvents,
  ComponentType.SwimlaneSports,
];

export function isComponentSupportingAutoRefresh(type: ComponentType): boolean {
  return autoRefreshingTypes.includes(type);
}

function isDataSourceFilterBased(source: ComponentDataSource): source is FilterDataSource {
  // The member's presence decides, so an empty list of filters still counts.
  return 'filters' in source;
}

export function isComponentFilterBased(component: Component): component is FilterComponent {
  return isDataSourceFilterBased(component.dataSource);
}
