import { ComponentDataSourceType, ComponentType } from '../../cms/componentTypes';
import type { MenuLink } from '../../cms/Menu';
import { LinkType, Menu } from '../../cms/Menu';
import { MenuType } from '../../cms/menuTypes';
import type { Component, Page } from '../../cms/Page';
import { isErrorOfType, MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { mw } from '../../core/mw';
import type { ContentFilter } from '../../model/catalog/ContentFilter';
import type { SoftLink } from '../../model/media/ChannelObject';
import type { VodCategoryParams } from '../../ui/frame/navigation/AppRouteParams';

export interface VodCategory {
  readonly label: string;
  /** The menu item that leads to it, which a media folder hasn't. */
  readonly menu?: Menu;
  readonly children: readonly Menu[];
  /** What it shows: rows, one grid, or nothing. */
  readonly page: Page;
}

/** The category to which a route leads. */
export async function fetchVodCategory({
  menuSlug,
  link,
  softlink,
  filter,
  screenTitle = '',
  ...folder
}: VodCategoryParams): Promise<VodCategory> {
  if (softlink) return fetchSoftlinkCategory(softlink);
  if (folder.folder) {
    const page = await mw.cms.getPage(mapFolderToLink(folder));
    return { label: folder.title || page.title, children: [], page };
  }
  const slug = menuSlug ?? link?.slug;
  if (!slug && filter) {
    return { label: screenTitle, children: [], page: createPage(screenTitle, '', [createGrid(screenTitle, filter)]) };
  }
  if (!slug) throw new MWError(MWErrorType.InvalidParameter, 'Did not receive slug for vod menu!');
  const found = await mw.cms.getMenu(slug, 1).catch((error: unknown) => {
    // An item of the main menu may lead to a page that belongs to no menu.
    const isPage = !menuSlug && link?.type === LinkType.PAGE;
    if (isPage && isErrorOfType(error, MWErrorType.HttpNotFound)) return mw.cms.getPage(link);
    throw error;
  });
  return found instanceof Menu
    ? { label: found.title, menu: found, children: found.items, page: await fetchPageOfMenu(found) }
    : { label: screenTitle || found.title, children: [], page: found };
}

async function fetchSoftlinkCategory({ id, idType = '' }: SoftLink): Promise<VodCategory> {
  const { slug, title, filter } = await mw.catalog.getSoftlinkCategory(id, idType);
  return { label: title, children: [], page: createPage(title, slug, filter ? [createGrid(title, filter)] : []) };
}

async function fetchPageOfMenu(menu: Menu): Promise<Page> {
  const { title, slug, type, filter, link, items } = menu;
  if (filter?.folder && type === MenuType.VodMenu) return mw.cms.getPage(mapFolderToLink({ ...filter, title }));
  if (link) return mw.cms.getPage(link);

  const components: Component[] = [];
  if (filter) components.push(createGrid(title, filter));
  else if (items.length > 0) {
    // Its children are all that there is to see.
    const dataSource = { type: ComponentDataSourceType.Menu, menuSlug: slug } as const;
    components.push({ title, type: ComponentType.GridMenu, dataSource });
  }
  return createPage(title, slug, components);
}

function createGrid(title: string, filter: ContentFilter): Component {
  const dataSource = { type: ComponentDataSourceType.Filter, filters: [filter] } as const;
  return { title, type: ComponentType.Grid, dataSource };
}

function createPage(title: string, slug: string, components: readonly Component[]): Page {
  return { title, slug, type: '', layout: '', componentGroup: [{ title: '', components }] };
}

function mapFolderToLink({ folder, vendor, title }: Pick<VodCategoryParams, 'folder' | 'vendor' | 'title'>): MenuLink {
  return { type: LinkType.DYNAMIC, slug: '', folder, vendor, title };
}
