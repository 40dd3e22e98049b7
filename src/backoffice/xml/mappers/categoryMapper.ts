import type { MenuLink } from '../../../cms/Menu';
import { LinkType, Menu } from '../../../cms/Menu';
import type { Fields } from '../../../core/lenient';
import { idOf, textOf } from '../../../core/lenient';
import type { ContentFilter } from '../../../model/catalog/ContentFilter';
import { SpecialFilter } from '../../../model/catalog/ContentFilter';
import { CustomPropertyName, SoftLinkQualifier } from '../protocol/vocabulary';
import { itemsOf } from './itemsOf';
import { amountOf, flagOf } from './values';

/** An item opens a page of rows, or what stands in the category itself. As a row, it shows that in any case. */
export function menuFromCategory(json: Fields, isRow = false): Menu {
  const page = findSoftLink(json, SoftLinkQualifier.SwimLanes);
  return new Menu({
    title: textOf(json.Name),
    slug: idOf(json.id),
    screen: '',
    items: itemsOf(json, 'ChildCategories', 'Category').map((child) => menuFromCategory(child, isRow)),
    link: page,
    filter: page ? undefined : filterOf(json, isRow),
  });
}

export function findSoftLink(json: Fields, qualifier: SoftLinkQualifier): MenuLink | undefined {
  const link = itemsOf(json, 'SoftLinks', 'SoftLink').find((candidate) => candidate.qualifier === qualifier);
  const [slug, idType] = [textOf(link?.id), textOf(link?.idType)];
  return slug && idType ? { type: LinkType.PAGE, slug, idType } : undefined;
}

function filterOf(json: Fields, isRow: boolean): ContentFilter | undefined {
  const properties = itemsOf(json, 'CustomProperties', 'CustomProperty');
  // Some installations write the text of this one property in lower case.
  const read = (name: CustomPropertyName) => {
    const found = properties.find(({ href }) => textOf(href).toLowerCase().includes(name.toLowerCase()));
    return found?.Value ?? found?.value;
  };
  const shared = {
    isPersonal: flagOf(read(CustomPropertyName.IsPersonal)) ?? false,
    cacheTimeInMinutes: amountOf(read(CustomPropertyName.CacheTimeInMinutes)) ?? 0,
  };
  const special = Object.values(SpecialFilter).find((known) => known === read(CustomPropertyName.SwimLaneType));
  if (special) return { ...shared, value: special, isSpecial: true };
  const hasContent =
    isRow || itemsOf(json, 'Titles', 'Title').length > 0 || itemsOf(json, 'SeriesCollection', 'Series').length > 0;
  return hasContent ? { ...shared, value: idOf(json.id), isSpecial: false } : undefined;
}
