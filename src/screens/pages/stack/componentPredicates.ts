import { ComponentDataSourceType, ComponentType } from '../../../cms/componentTypes';
import type { Component } from '../../../cms/Page';

export function isHotspot(component?: Component): boolean {
  return component?.type === ComponentType.Hotspot;
}

export function isDynamicBanner(component?: Component): boolean {
  return component?.type === ComponentType.DynamicBanner;
}

export function isHeroBanner(component?: Component): boolean {
  return component?.type === ComponentType.HeroBanner;
}

export function isPromotionalBanner(component: Component): boolean {
  return isHotspot(component) || isDynamicBanner(component) || isHeroBanner(component);
}

export function isGrid(component: Component): boolean {
  return component.type === ComponentType.Grid;
}

export function isGridMenu(component: Component): boolean {
  return component.type === ComponentType.GridMenu;
}

export function isComponentDataSourceMenuBased({ dataSource }: Component): boolean {
  return dataSource.type === ComponentDataSourceType.Menu;
}

export function isComponentDataSourceMediaFoldersBased({ dataSource }: Component): boolean {
  return dataSource.type === ComponentDataSourceType.MediaFolders;
}
