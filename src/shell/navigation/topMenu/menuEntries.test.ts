import { expect, test } from 'vitest';
import { Menu } from '../../../cms/Menu';
import { MenuAlignment, MenuType } from '../../../cms/menuTypes';
import { getMenuEntries, placeMenuEntries } from './menuEntries';

test('each entry has its place in the bar, and what finds no room as a text is an icon', () => {
  const item = (slug: string, position: string = MenuAlignment.Center, type?: string) =>
    new Menu({ title: slug, slug, screen: slug, position, type });
  const entries = getMenuEntries([
    ...'abcdefg'.split('').map((slug) => item(slug)),
    item('settings', MenuAlignment.IconArea),
    item('avatar', MenuAlignment.IconArea, MenuType.Profile),
    item('profile', MenuAlignment.Top, MenuType.Profile),
    item('registration', MenuAlignment.Hidden),
  ]);
  const { texts, icons, right } = placeMenuEntries(entries);
  expect([texts, icons, right].map((group) => group.map(({ name }) => name).join())).toEqual([
    'a,b,c,d,e,f',
    'g,settings,avatar',
    'profile',
  ]);
});
