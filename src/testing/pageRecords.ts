import { ComponentDataSourceType, ComponentType } from '../cms/componentTypes';
import type { Component, ComponentSettings, FilterComponent, Page } from '../cms/Page';
import { SpecialFilter } from '../model/catalog/ContentFilter';

/** Its title is its one filter too. */
export function componentOf(
  title: string,
  type = ComponentType.Swimlane,
  settings?: ComponentSettings,
): FilterComponent {
  const isSpecial = Object.values<string>(SpecialFilter).includes(title);
  const filters = [{ value: title, isSpecial, isPersonal: false, cacheTimeInMinutes: 0 }];
  return { title, type, settings, dataSource: { type: ComponentDataSourceType.Filters, filters } };
}

export function pageOf(components: readonly Component[]): Page {
  return { title: '', slug: 'page', type: '', layout: '', componentGroup: [{ title: '', components }] };
}
