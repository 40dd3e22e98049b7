import type { WireRecord } from '../core/wire';
import { readList, readRecord } from '../core/wire';
import type { Menu, MenuLink } from './Menu';
import { LinkType } from './Menu';

enum ActionType {
  Custom = 'CUSTOM',
  Page = 'PAGE',
}

export const CategoryMapper = { menuFromJson };

function menuFromJson(json: unknown): Menu {
  const wire = readRecord(json, 'menu');
  const tags = new Map(tagsOf(wire));
  const [action] = wire.each('actions', (item) => readRecord(item, 'menu.action'));
  return {
    title: tags.get('hide-title') === 'true' ? '' : (wire.optionalText('title') ?? ''),
    slug: wire.optionalText('slug') ?? '',
    screen: tags.get('screen') ?? '',
    items: readList(wire.fields.items, 'menu.items').map(menuFromJson),
    link: action && linkOf(action),
    isAdult: tags.get('isAdult') === 'true',
  };
}

function linkOf(action: WireRecord): MenuLink | undefined {
  const dataType = action.optionalText('dataType');
  if (dataType === ActionType.Page) return { type: LinkType.PAGE, slug: action.text('data') };
  if (dataType !== ActionType.Custom) return undefined;
  for (const [key, slug] of tagsOf(action)) {
    const type = Object.values(LinkType).find((candidate) => candidate === key);
    if (type && slug) return { type, slug };
  }
  return undefined;
}

function tagsOf(wire: WireRecord): [key: string, value: string][] {
  return wire.texts('tags').map((tag) => {
    const [key = '', value = ''] = tag.split(':');
    return [key, value];
  });
}
