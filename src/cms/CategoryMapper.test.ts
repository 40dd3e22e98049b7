/*
 * Checks how the JSON of one menu becomes a `Menu`. The table lays a few fields over a minimal
 * valid menu and compares just the properties that a row names. The other tests cover input that
 * is refused, and a list that loses its broken items but keeps the rest.
 */
import { expect, test } from 'vitest';
import { CategoryMapper } from './CategoryMapper';

/**
 * The fields come last, so a row can replace the empty lists, even with null.
 */
const menuOf = (fields: object) => CategoryMapper.menuFromJson({ title: 'Menu', items: [], images: [], ...fields });
const dataSource = { references: [{ mv: 'v', mf: 'f' }], settings: { cacheTimeInMinutes: 3 } };

test.each([
  [{}, { position: 'center', type: 'default', subcategoriesMode: 'Grouped' }],
  [{ tags: ['screen:vod:extra', 'position'] }, { screen: 'vod', position: '' }],
  [{ tags: ['menu-type:vod-menu', 'menu-type:native', 'hide-title:true'] }, { type: 'native', title: '' }],
  [{ tags: ['show-subcategories-as-a-list'] }, { subcategoriesMode: 'InlineList' }],
  [{ images: [{ uri: 'a', url: 'b' }, { url: 'c' }] }, { pictures: [{ url: 'a' }, { url: 'c' }] }],
  [{ actions: [{ dataType: 'FILTERNG', data: 'genre-12' }] }, { filter: { value: 'filter/genre-12' } }],
  [{ actions: [{ dataType: 'FILTERNG', data: '' }] }, { filter: undefined }],
  [
    { actions: [{ dataType: 'VARNEL_NODE', data: '{"id":"7"}' }] },
    { filter: { value: '7', aliasType: 'VodBackOfficeId' } },
  ],
  [
    { actions: [{ dataType: 'dynamicmenu', dataSource }] },
    { filter: { value: 'dynamicmenu/v:f', cacheTimeInMinutes: 3 } },
  ],
])('%j gives %j', (fields, expected) => {
  expect(menuOf(fields)).toMatchObject(expected);
});

test.each([{ items: null }, { images: null }, { actions: [{ dataType: 'dynamicmenu' }] }])(
  '%j is no menu',
  (fields) => {
    expect(() => menuOf(fields)).toThrow(/^menu\./);
  },
);

test('an item that an editor has not finished yet does not lose the whole menu', () => {
  const item = { slug: 'offers', items: [], images: [], actions: [{ dataType: 'PAGE', data: null }] };
  // The first lacks its lists and the second its data source, so both fail to map. The third is
  // complete but for its page, and stays without a link.
  const unfinished = [{ title: 'New' }, { ...item, actions: [{ dataType: 'dynamicmenu' }] }];
  const menu = CategoryMapper.menuFromJson({ slug: 'main', items: [...unfinished, item], images: [] });
  expect(menu.items).toMatchObject([{ slug: 'offers', link: undefined }]);
});
