/*
 * Maps the menu JSON of the content service to a tree of `Menu` objects, calling itself for the
 * nested items. Much of the presentation comes from `tags`, a list of 'key:value' texts, and the
 * first action decides about the link and the filter. A nested item that can't be mapped is left
 * out, while the same failure at the top reaches the caller.
 */
import type { Fields } from '../core/lenient';
import { fieldsOf, numberOf, recordsOf, textOf } from '../core/lenient';
import type { WireRecord } from '../core/wire';
import { readEach, readList, readRecord } from '../core/wire';
import type { ContentFilter } from '../model/catalog/ContentFilter';
import { Picture } from '../model/pictures/Picture';
import { defaultAlias, findNodeId } from './defaultAlias';
import type { MenuLink } from './Menu';
import { LinkType, Menu } from './Menu';
import { ActionType, MenuSubcategoriesMode } from './menuTypes';

export const CategoryMapper = { menuFromJson, pictureFromJson };

function menuFromJson(json: unknown, aliasType = defaultAlias): Menu {
  const wire = readRecord(json, 'menu');
  // When a key is repeated, the last tag wins: 'menu-type:vod-menu' and then 'menu-type:native'
  // give 'native'.
  const tags = new Map(tagsOf(wire));
  const [action] = wire.each('actions', (item) => readRecord(item, 'menu.action'));
  // A tag that is absent passes undefined on, which leaves the default to `Menu`, whereas a tag
  // without a value passes an empty text.
  return new Menu({
    title: tags.get('hide-title') === 'true' ? '' : (wire.optionalText('title') ?? ''),
    slug: wire.optionalText('slug') ?? '',
    screen: tags.get('screen') ?? '',
    items: readEach(wire.fields.items, 'menu.items', (item) => menuFromJson(item, aliasType)),
    pictures: recordsOf(readList(wire.fields.images, 'menu.images')).map(pictureFromJson),
    link: action && linkOf(action),
    filter: action && filterOf(action, aliasType),
    position: tags.get('position'),
    type: tags.get('menu-type'),
    isAdult: tags.get('isAdult') === 'true',
    subcategoriesMode: tags.has('show-subcategories-as-a-list') ? MenuSubcategoriesMode.InlineList : undefined,
    backgroundColor: tags.get('background-color'),
    backgroundGradientPrimaryColor: tags.get('background-gradient-primary-color'),
    backgroundGradientSecondaryColor: tags.get('background-gradient-secondary-color'),
  });
}

/**
 * An empty `uri` gives way to `url`; with both filled, `uri` wins.
 */
function pictureFromJson({ type, uri, url, width, height }: Fields): Picture {
  return new Picture(textOf(type), textOf(uri) || textOf(url), numberOf(width), numberOf(height));
}

function linkOf(action: WireRecord): MenuLink | undefined {
  const { dataType, data } = action.fields;
  const pageSlug = textOf(data);
  if (dataType === ActionType.Page && pageSlug) return { type: LinkType.PAGE, slug: pageSlug };
  if (dataType !== ActionType.Custom) return undefined;
  // These are the action's own tags, not the menu's. The first one with a known link type as its
  // key and a value that isn't empty decides.
  for (const [key, slug] of tagsOf(action)) {
    const type = Object.values(LinkType).find((candidate) => candidate === key);
    if (type && slug) return { type, slug };
  }
  return undefined;
}

function filterOf(action: WireRecord, aliasType: string): ContentFilter | undefined {
  const plain = { isPersonal: false, isSpecial: false, cacheTimeInMinutes: 0 };
  switch (action.fields.dataType) {
    case ActionType.Filterng: {
      const data = textOf(action.fields.data);
      // 'genre-12' becomes 'filter/genre-12'. Without data there is no filter, rather than a bare
      // 'filter/'.
      return data ? { ...plain, value: `filter/${data}` } : undefined;
    }
    case ActionType.VarnelNode:
      // The only filter that carries the alias type: '{"id":"7"}' gives the value '7'.
      return { ...plain, value: findNodeId(action.text('data')) ?? '', aliasType };
    case ActionType.DynamicMenu: {
      const { references, settings } = action.record('dataSource').fields;
      // Only the first reference counts: `mv` 'v' and `mf` 'f' give 'dynamicmenu/v:f'.
      const reference = readRecord(recordsOf(references)[0], 'menu.action.dataSource.references');
      const [vendor, folder] = [reference.id('mv'), reference.id('mf')];
      const cacheTimeInMinutes = numberOf(fieldsOf(settings).cacheTimeInMinutes);
      return { ...plain, value: `dynamicmenu/${vendor}:${folder}`, folder, vendor, cacheTimeInMinutes };
    }
    default:
      return undefined;
  }
}

function tagsOf(wire: WireRecord): [key: string, value: string][] {
  return wire.texts('tags').map((tag) => {
    // Whatever follows a second colon is dropped, so 'screen:vod:extra' gives 'vod', and a tag
    // without a colon gets an empty value.
    const [key = '', value = ''] = tag.split(':');
    return [key, value];
  });
}
