import { ComponentDataSourceType } from '../../../cms/componentTypes';
import type { Menu } from '../../../cms/Menu';
import type { Component } from '../../../cms/Page';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';

export interface MenuRowOptions {
  readonly tag: string;
  readonly component: Component;
  /** In place of the component's own. 0 is none of the entries. */
  readonly itemsLimit?: number;
}

export function findMenuSlug({ dataSource }: Component): string | undefined {
  return dataSource.type === ComponentDataSourceType.Menu ? dataSource.menuSlug : undefined;
}

/** The sub-menus or the media folders that a row lists. */
export async function fetchMenuEntries({ tag, component, itemsLimit }: MenuRowOptions): Promise<Menu[]> {
  try {
    const menu = await fetchMenu(component);
    return menu?.items.slice(0, itemsLimit ?? component.settings?.itemsLimit) ?? [];
  } catch (error) {
    Log.error(tag, 'Failed to fetch the menu - got error', error);
    throw error;
  }
}

function fetchMenu(component: Component): Promise<Menu> | undefined {
  const menuSlug = findMenuSlug(component);
  if (menuSlug) return mw.cms.getMenu(menuSlug, 1);
  const { dataSource } = component;
  const filter = dataSource.type === ComponentDataSourceType.MediaFolders ? dataSource.filters[0] : undefined;
  return filter?.folder && filter.vendor ? mw.cms.getFolder(filter.folder, filter.vendor) : undefined;
}
