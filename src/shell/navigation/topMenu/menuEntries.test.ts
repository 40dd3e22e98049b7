import { expect, test } from 'vitest';
import { Menu } from '../../../cms/Menu';
import { MenuAlignment, MenuType } from '../../../cms/menuTypes';
import { getMenuEntries, placeMenuEntries } from './menuEntries';

test('each entry has its place in the bar, and what finds no room as a text is an icon', () => {
  const item = (slug: string, position: string = MenuAlignment.Center, type?: string) =>
    new Menu({ title: slug, slug, screen: slug, position, type });
  const placeTexts = (slugs: string, mostTexts?: number) => {
    const entries = getMenuEntries([
      ...[...slugs].map((slug) => item(slug)),
      item('settings', MenuAlignment.IconArea),
      item('profile', MenuAlignment.Top, MenuType.Profile),
      item('registration', MenuAlignment.Hidden),
    ]);
    const { texts, icons, right } = placeMenuEntries(entries, mostTexts);
    return [texts, icons, right].map((group) => group.map(({ name }) => name).join()).join(' ');
  };
  expect(placeTexts('abcdef')).toBe('a,b,c,d,e,f settings profile');
  expect(placeTexts('abcdefgh')).toBe('a,b,c,d,e,f g,h,settings profile');
  expect(placeTexts('abcdef', 4)).toBe('a,b,c,d e,f,settings profile');
});
