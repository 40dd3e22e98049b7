import { SoftLinkType } from '../../../src/model/media/mediaTypes';
import { SPECIAL_CHANNELS } from '../../catalogue/specialChannels';
import type { MenuNode } from '../../cms/menus';
import { ON_DEMAND } from '../../cms/menus';
import type { PageComponent } from '../../cms/pages';
import { PAGES } from '../../cms/pages';
import { HOME_PAGE } from '../../cms/slugs';
import type { Text } from '../../language';
import { inEachLanguage, text } from '../../language';

/** A menu, a page of rows, one row, or what a filter of the catalogue finds: it has the id of that. */
export interface Category {
  readonly id: string;
  readonly title: Text;
  readonly children: readonly Category[];
  /** It opens the rows of that category. */
  readonly page?: string;
  /** Clients fill it by themselves. */
  readonly specialFilter?: string;
  /** Goes stale with the clock. */
  readonly isVolatile?: boolean;
  /** Left out where nothing is for sale. */
  readonly isOfShop?: boolean;
}

/** Under its own name clients would ask for the root again. */
export const HOME_ROWS = 'home-rows';

export const ROOT = fromMenu(ON_DEMAND);

/** A row for each of the last films that were watched. */
const LIKE_WATCHED: PageComponent = {
  title: text('More like this', 'עוד כאלה'),
  source: 'RecommendationsForWatchedMovie',
};

const ROW_PAGES = Array.from(PAGES, ([slug, { title, components }]): Category => {
  const isHome = slug === HOME_PAGE;
  const id = isHome ? HOME_ROWS : slug;
  const rows = isHome ? [...components, LIKE_WATCHED, LIKE_WATCHED] : components;
  return { id, title, children: rows.flatMap((component, index) => fromComponent(component, `${id}-${index}`)) };
});

/** What channels lead to. */
const LINKED = SPECIAL_CHANNELS.flatMap(({ title, link }) =>
  link?.type === SoftLinkType.ToCategory ? { id: link.id, title, children: [] } : [],
);

const KNOWN = new Map(
  [...ROW_PAGES, ROOT, ...LINKED]
    .flatMap(listWithChildren)
    .reverse()
    .map((found) => [found.id, found]),
);

/** Any filter is a category, whether or not something leads there. */
export function findCategory(id: string, isFilter: (id: string) => boolean): Category | undefined {
  return KNOWN.get(id) ?? (isFilter(id) ? { id, title: inEachLanguage(() => id), children: [] } : undefined);
}

function fromMenu({ slug, title, action, items = [], isOfShop }: MenuNode): Category {
  return {
    ...{ id: slug, title, isOfShop, children: items.map(fromMenu) },
    page: action?.dataType === 'PAGE' ? action.data : undefined,
  };
}

/** Only rows: no banners, and no menus. */
function fromComponent(component: PageComponent, ownId: string): Category[] {
  const { title, source, refreshMinutes, isOfShop } = component;
  const row = {
    title: title ?? inEachLanguage(() => ''),
    children: [],
    isVolatile: refreshMinutes !== undefined,
    isOfShop,
  };
  if (!title || !source) return [];
  if (typeof source === 'string') return [{ ...row, id: ownId, specialFilter: source }];
  return 'length' in source ? source.map((id) => ({ ...row, id })) : [];
}

function listWithChildren(category: Category): Category[] {
  return [category, ...category.children.flatMap(listWithChildren)];
}
