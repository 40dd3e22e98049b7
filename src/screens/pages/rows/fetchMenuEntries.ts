import { ComponentDataSourceType } from '../../../cms/componentTypes';
import type { Menu } from '../../../cms/Menu';
import type { Component } from '../../../cms/Page';
import { mw } from '../../../core/mw';

/** The sub-menus or the media folders that a row lists. */
export async function fetchMenuEntries(component: Component): Promise<Menu[]> {
  const menu = await fetchMenu(component);
  return menu?.items.slice(0, component.settings?.itemsLimit) ?? [];
}

function fetchMenu({ dataSource }: Component): Promise<Menu> | undefined {
  if (dataSource.type === ComponentDataSourceType.Menu) return mw.cms.getMenu(dataSource.menuSlug, 1);
  const filter = dataSource.type === ComponentDataSourceType.MediaFolders ? dataSource.filters[0] : undefined;
  return filter?.folder && filter.vendor ? mw.cms.getFolder(filter.folder, filter.vendor) : undefined;
}
