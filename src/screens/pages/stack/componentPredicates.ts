import { ComponentDataSourceType, ComponentType } from '../../../cms/componentTypes';
import type { Component } from '../../../cms/Page';

/** A row of a stack: a component of the content service, or one that the screen has added. */
export interface StackRow {
  readonly type: string;
}

export function isPagoraComponent(row: StackRow): row is Component {
  return Object.values<string>(ComponentType).includes(row.type);
}

export function isHotspot(row?: StackRow): boolean {
  return row?.type === ComponentType.Hotspot;
}

export function isDynamicBanner(row?: StackRow): boolean {
  return row?.type === ComponentType.DynamicBanner;
}

export function isHeroBanner(row?: StackRow): boolean {
  return row?.type === ComponentType.HeroBanner;
}

export function isPromotionalBanner(row?: StackRow): boolean {
  return isHotspot(row) || isDynamicBanner(row) || isHeroBanner(row);
}

export function isGrid(row: StackRow): boolean {
  return row.type === ComponentType.Grid;
}

export function isGridMenu(row: StackRow): boolean {
  return row.type === ComponentType.GridMenu;
}

export function isComponentDataSourceMenuBased({ dataSource }: Component): boolean {
  return dataSource.type === ComponentDataSourceType.Menu;
}

export function isComponentDataSourceMediaFoldersBased({ dataSource }: Component): boolean {
  return dataSource.type === ComponentDataSourceType.MediaFolders;
}
