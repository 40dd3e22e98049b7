import { CategoryMapper } from '../../../cms/CategoryMapper';
import { ComponentDataSourceType, ComponentType } from '../../../cms/componentTypes';
import type { Menu, MenuLink } from '../../../cms/Menu';
import type { Component, Page } from '../../../cms/Page';
import { adapterContext } from '../../core/AdapterContext';
import { Vrx8Api } from '../requests/Vrx8Api';
import type { Vrx8CatalogAdapter } from '../Vrx8CatalogAdapter';
import { getAdultHeaders } from './query';

/** The catalogue describes a vendor's folder as the content service does a menu. */
export async function getFolder({ vrx8Requester }: Vrx8CatalogAdapter, id: string, vendor: string): Promise<Menu> {
  const request = Vrx8Api.getFolder(id, vendor, adapterContext.language, getAdultHeaders());
  return CategoryMapper.menuFromJson(await vrx8Requester.sendRequest(request));
}

/** The content service has no pages of folders, so this makes one, with a row for each entry. */
export async function getFolderPage(
  adapter: Vrx8CatalogAdapter,
  { folder = '', vendor = '', title }: MenuLink,
): Promise<Page> {
  const menu = await getFolder(adapter, folder, vendor);
  const components = menu.items.flatMap(({ title, filter }): Component | [] =>
    filter
      ? { title, type: ComponentType.Swimlane, dataSource: { type: ComponentDataSourceType.Filter, filters: [filter] } }
      : [],
  );
  const group = { title: '', components };
  return { title: title || menu.title, slug: menu.slug, type: '', layout: '', componentGroup: [group] };
}
