import { beforeEach, expect, it } from 'vitest';
import type { MenuFields, MenuLink } from '../../cms/Menu';
import { LinkType, Menu } from '../../cms/Menu';
import { MenuType } from '../../cms/menuTypes';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { SoftLinkType } from '../../model/media/mediaTypes';
import { bindFakeMiddleware } from '../../testing/fakeMiddleware';
import { fetchVodCategory } from './vodCategory';

const filter = { value: 'new', isSpecial: false, isPersonal: false, cacheTimeInMinutes: 0 };
const folder = { ...filter, folder: 'f', vendor: 'v' };
const child = new Menu({ ...Menu.empty, slug: 'child' });

const menus: Record<string, Partial<MenuFields>> = {
  withPage: { link: { type: LinkType.PAGE, slug: 'sport' }, filter, items: [child] },
  withFilter: { filter, items: [child] },
  folder: { type: MenuType.VodMenu, filter: folder },
  parent: { items: [child] },
  empty: {},
};

/** The title of each page tells which link was asked for. */
async function getPage({ slug, folder, vendor }: MenuLink) {
  return { title: slug || `${vendor}:${folder}`, slug, type: '', layout: '', componentGroup: [] };
}

beforeEach(() => {
  const getMenu = async (slug: string) => {
    if (!menus[slug]) throw new MWError(MWErrorType.HttpNotFound);
    return new Menu({ ...Menu.empty, title: 'Menu', slug, ...menus[slug] });
  };
  const getSoftlinkCategory = async (id: string, idType: string) =>
    new Menu({ ...Menu.empty, title: 'Linked', slug: `${idType}-${id}`, filter: { ...filter, isPersonal: true } });
  bindFakeMiddleware({ cms: { getPage, getMenu }, catalog: { getSoftlinkCategory } });
});

it.each([
  { params: { menuSlug: 'withPage' }, label: 'Menu', children: 1, page: { title: 'sport' } },
  { params: { menuSlug: 'folder' }, label: 'Menu', children: 0, page: { title: 'v:f' } },
  { params: { menuSlug: 'any', folder: 'f', vendor: 'v' }, label: 'v:f', children: 0, page: { title: 'v:f' } },
  { params: { link: { type: LinkType.MENU, slug: 'parent' } }, label: 'Menu', children: 1, shown: ['grid-menu'] },
  {
    params: { link: { type: LinkType.PAGE, slug: 'every-film' }, screenTitle: 'Films' },
    label: 'Films',
    children: 0,
    page: { title: 'every-film' },
  },
  { params: { filter, screenTitle: 'Family' }, label: 'Family', children: 0, shown: ['grid'] },
  { params: { menuSlug: 'withFilter' }, label: 'Menu', children: 1, shown: ['grid'] },
  {
    params: { softlink: { id: '7', type: SoftLinkType.ToCategory, idType: 'node' } },
    label: 'Linked',
    children: 0,
    page: { slug: 'node-7', componentGroup: [{ components: [{ dataSource: { filters: [{ isPersonal: true }] } }] }] },
  },
  { params: { menuSlug: 'empty' }, label: 'Menu', children: 0, shown: [] },
])('opens $params', async ({ params, label, children, page, shown }) => {
  const category = await fetchVodCategory(params);
  expect([category.label, category.children.length]).toEqual([label, children]);
  if (page) expect(category.page).toMatchObject(page);
  else expect(category.page.componentGroup[0]?.components.map(({ type }) => type)).toEqual(shown);
});

it('refuses a route that leads nowhere', async () => {
  await expect(fetchVodCategory({})).rejects.toMatchObject({ type: MWErrorType.InvalidParameter });
  await expect(fetchVodCategory({ menuSlug: 'nowhere' })).rejects.toMatchObject({ type: MWErrorType.HttpNotFound });
});
