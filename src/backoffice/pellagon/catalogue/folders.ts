import { ComponentDataSourceType, ComponentOrientation, ComponentType } from '../../../cms/componentTypes';
import type { MenuLink } from '../../../cms/Menu';
import { Menu } from '../../../cms/Menu';
import { MenuType } from '../../../cms/menuTypes';
import type { Component, Page } from '../../../cms/Page';
import { idOf, recordsOf, textOf } from '../../../core/lenient';
import type { ContentFilter } from '../../../model/catalog/ContentFilter';
import type { PellagonAdapter } from '../PellagonAdapter';
import { command } from '../protocol/commands';

interface Folder {
  readonly id: string;
  readonly name: string;
}

/** The folders in a folder, as the entries of a menu. */
export async function getFolder(adapter: PellagonAdapter, id: string, vendor: string): Promise<Menu> {
  const items = (await listFolders(adapter, id, vendor)).map((folder) => {
    const filter = { ...filterOf(folder, vendor), value: folder.id };
    return new Menu({ title: folder.name, slug: '', screen: '', type: MenuType.VodMenu, filter });
  });
  return new Menu({ ...Menu.empty, items });
}

/** What lies in it, and a row for each of its folders. */
export async function getFolderPage(
  adapter: PellagonAdapter,
  { folder: id = '', vendor = '', title = '' }: MenuLink,
): Promise<Page> {
  const rowsOf = (folder: Folder) => [
    rowOf(folder, vendor, ComponentType.Swimlane),
    rowOf(folder, vendor, ComponentType.FolderSwimlane),
  ];
  const own = id && vendor ? [rowOf({ id, name: title }, vendor, ComponentType.Swimlane)] : [];
  const folders = id && vendor ? await listFolders(adapter, id, vendor) : [];
  const group = { title: '', components: [...own, ...folders.flatMap(rowsOf)] };
  return { title, slug: '', type: '', layout: '', componentGroup: [group] };
}

async function listFolders({ commands }: PellagonAdapter, id: string, vendor: string): Promise<Folder[]> {
  const { folder_list } = await commands.ask(command('vod_folders', id, vendor));
  return recordsOf(folder_list).map((folder) => ({ id: idOf(folder.id), name: textOf(folder.name) }));
}

function rowOf(folder: Folder, vendor: string, type: ComponentType): Component {
  return {
    title: folder.name,
    type,
    dataSource: { type: ComponentDataSourceType.MediaFolders, filters: [filterOf(folder, vendor)] },
    ...(type === ComponentType.Swimlane && { settings: { orientation: ComponentOrientation.Vertical } }),
  };
}

function filterOf({ id }: Folder, vendor: string): ContentFilter {
  return {
    folder: id,
    vendor,
    value: `${vendor}:${id}`,
    cacheTimeInMinutes: 0,
    isPersonal: false,
    isSpecial: false,
  };
}
