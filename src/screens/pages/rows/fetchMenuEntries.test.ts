import { expect, it } from 'vitest';
import { ComponentDataSourceType, ComponentType } from '../../../cms/componentTypes';
import { Menu } from '../../../cms/Menu';
import type { Component } from '../../../cms/Page';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { fetchMenuEntries } from './fetchMenuEntries';

/** Each letter of the slug is an entry. */
async function getMenu(slug: string): Promise<Menu> {
  return new Menu({ ...Menu.empty, items: [...slug].map((title) => new Menu({ ...Menu.empty, title })) });
}

function menuRow(menuSlug: string, itemsLimit?: number): Component {
  const dataSource = { type: ComponentDataSourceType.Menu, menuSlug } as const;
  return { title: '', type: ComponentType.GridMenu, dataSource, settings: { itemsLimit } };
}

function folderRow(folder: string, vendor?: string): Component {
  const filters = [{ value: '', isSpecial: false, isPersonal: false, cacheTimeInMinutes: 0, folder, vendor }];
  return { ...menuRow(''), dataSource: { type: ComponentDataSourceType.MediaFolders, filters } };
}

it.each([
  { row: 'a menu', component: menuRow('abcd'), entries: 'abcd' },
  { row: 'a menu with a limit', component: menuRow('abcd', 2), entries: 'ab' },
  { row: 'a menu whose limit is 0', component: menuRow('abcd', 0), entries: '' },
  { row: 'a folder', component: folderRow('ab', 'v'), entries: 'abv' },
  { row: 'a folder without a vendor', component: folderRow('ab'), entries: '' },
])('lists "$entries" for $row', async ({ component, entries }) => {
  bindFakeMiddleware({ cms: { getMenu, getFolder: (folder, vendor) => getMenu(folder + vendor) } });
  const items = await fetchMenuEntries(component);
  expect(items.map(({ title }) => title).join('')).toBe(entries);
});
