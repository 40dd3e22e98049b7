import { ComponentDataSourceType, ComponentType } from './componentTypes';
import type { Component, ComponentDataSource, ContentDataSource, FilterComponent, FilterDataSource } from './Page';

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

export function isDataSourceFilterBased(source: ComponentDataSource): source is FilterDataSource {
  return 'filters' in source;
}

export function isComponentFilterBased(component: Component): component is FilterComponent {
  return isDataSourceFilterBased(component.dataSource);
}

export function isDataSourceContentBased(source: ComponentDataSource): source is ContentDataSource {
  return source.type === ComponentDataSourceType.Content;
}

export function isComponentContentBased(component: Component): component is Component<ContentDataSource> {
  return isDataSourceContentBased(component.dataSource);
}
