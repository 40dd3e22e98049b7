// @vitest-environment jsdom
import { beforeEach, expect, it, vi } from 'vitest';
import { ComponentDataSourceType, ComponentType } from '../../../cms/componentTypes';
import { Menu } from '../../../cms/Menu';
import type { Component } from '../../../cms/Page';
import { delay } from '../../../core/timers';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { advance, renderHook } from '../../../testing/render';
import { useCMSMenuItems } from './useCMSMenuItems';

/** Each letter of the slug is an entry, and takes 10 ms. */
async function getMenu(slug: string): Promise<Menu> {
  // Longer slugs answer later: "ab" after 20 ms, "wxyz" after 40 ms. The test of two menus relies
  // on this to choose which answer comes last.
  await delay(10 * slug.length);
  if (slug === 'down') throw new Error('No answer');
  return new Menu({ ...Menu.empty, items: [...slug].map((title) => new Menu({ ...Menu.empty, title })) });
}

function menuRow(menuSlug: string, itemsLimit?: number): Component {
  const dataSource = { type: ComponentDataSourceType.Menu, menuSlug } as const;
  return { title: '', type: ComponentType.GridMenu, dataSource, settings: { itemsLimit } };
}

function folderRow(folder: string, vendor?: string): Component {
  // Only `folder` and `vendor` matter to the fake middleware, which joins them into one slug: "ab"
  // and "v" are spelled "abv".
  const filters = [{ value: '', isSpecial: false, isPersonal: false, cacheTimeInMinutes: 0, folder, vendor }];
  return { ...menuRow(''), dataSource: { type: ComponentDataSourceType.MediaFolders, filters } };
}

const spell = (items: readonly Menu[]) => items.map(({ title }) => title).join('');

beforeEach(() => {
  // Must come before a menu is asked for, or `delay` would run on the real clock and `advance`
  // would not move it.
  vi.useFakeTimers();
  bindFakeMiddleware({ cms: { getMenu, getFolder: (folder, vendor) => getMenu(folder + vendor) } });
});

// A vendor that is left out would be joined on as "undefined", giving 11 letters and 110 ms. That
// row would still be fetching after 100 ms, so its case passes only if no such call is made.
it.each([
  { row: 'a menu', component: menuRow('abcd'), entries: 'abcd' },
  { row: 'a menu with a limit', component: menuRow('abcd', 2), entries: 'ab' },
  { row: 'a menu of which none is wanted', component: menuRow('abcd', 2), itemsLimit: 0, entries: '' },
  { row: 'a menu that fails', component: menuRow('down'), entries: '' },
  { row: 'a folder', component: folderRow('ab', 'v'), entries: 'abv' },
  { row: 'a folder without a vendor', component: folderRow('ab'), entries: '' },
])('lists "$entries" for $row', async ({ component, itemsLimit, entries }) => {
  const { result } = renderHook(() => useCMSMenuItems({ tag: 'Test', component, itemsLimit }));
  expect(result.current.fetching).toBe(true);
  // Longer than the slowest menu here, which takes 40 ms.
  await advance(100);
  expect([result.current.fetching, spell(result.current.items)]).toEqual([false, entries]);
});

// Both orders are needed. With "wxyz" first, its answer arrives at 40 ms, after that of "ab" at 20
// ms, and must not replace it.
it.each([
  ['ab', 'wxyz'],
  ['wxyz', 'ab'],
])('shows the newest menu when "%s" gives way to "%s"', async (first, second) => {
  const { result, rerender } = renderHook((slug) => useCMSMenuItems({ tag: 'Test', component: menuRow(slug) }), {
    initialProps: first,
  });
  // No time has passed yet, so both requests are under way at once.
  rerender(second);
  await advance(100);
  expect(spell(result.current.items)).toBe(second);
});
