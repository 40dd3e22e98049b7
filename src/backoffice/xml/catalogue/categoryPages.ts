import { ComponentDataSourceType, ComponentType } from '../../../cms/componentTypes';
import type { MenuLink } from '../../../cms/Menu';
import { defaultHomePageLink, Menu } from '../../../cms/Menu';
import type { Component, Page } from '../../../cms/Page';
import { appendRequestedSwimlanesLimit } from '../../../cms/pageFromJson';
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import type { Fields } from '../../../core/lenient';
import { fieldsOf, idOf } from '../../../core/lenient';
import { compactMap } from '../../../core/lists';
import { Log } from '../../../core/log';
import { MINUTE_MS } from '../../../core/time';
import { t } from '../../../i18n/i18n';
import { loadAllTexts } from '../../../i18n/translationLoader';
import type { ContentFilter } from '../../../model/catalog/ContentFilter';
import { SpecialFilter } from '../../../model/catalog/ContentFilter';
import { findSoftLink, menuFromCategory } from '../mappers/categoryMapper';
import { itemsOf } from '../mappers/itemsOf';
import { flagOf } from '../mappers/values';
import { SoftLinkQualifier } from '../protocol/vocabulary';
import type { QuorinAdapter } from '../QuorinAdapter';
import { getAdultMarks, getCategory, getLinkedCategory, getRootCategory } from '../queries/categoryTree';

// Menus and pages where no editor composes them: they are made of the tree of categories.

const ROOT_MENU = 'vod-root';
const ROW = { isPersonal: false, isSpecial: false, cacheTimeInMinutes: 0 };

export async function getCategoryMenu(adapter: QuorinAdapter, id: string): Promise<Menu> {
  if (id === ROOT_MENU) return menuFromCategory(await fetchRoot(adapter));
  return menuFromCategory(fieldsOf((await adapter.requester.ask(getCategory(id))).Category));
}

/** With a row for each category within. */
export async function getCategoryPage(adapter: QuorinAdapter, { slug, idType }: MenuLink): Promise<Page> {
  if (slug === defaultHomePageLink.slug) return getHomePage(adapter);
  if (!slug || !idType) throw new MWError(MWErrorType.InvalidParameter, 'Softlink id or idType not specified!');
  const { title, items } = await getSoftlinkCategory(adapter, slug, idType);
  return createPage(
    compactMap(items, ({ title, filter }) => filter && createRow(title, filter)),
    { title, slug },
  );
}

export async function getSoftlinkCategory({ requester }: QuorinAdapter, id: string, idType: string): Promise<Menu> {
  return menuFromCategory(fieldsOf((await requester.ask(getLinkedCategory(id, idType))).Category), true);
}

/** What an operator recommends to all. */
export async function findOperatorRecommendations(adapter: QuorinAdapter): Promise<ContentFilter | undefined> {
  const link = findSoftLink(await fetchRoot(adapter), SoftLinkQualifier.OperatorRecommendationForHome);
  return link && { value: link.slug, aliasType: link.idType, ...ROW };
}

/** An editor marks what is for adults, but the back office knows it better. */
export async function hideAdultCategories({ requester }: QuorinAdapter, menu: Menu): Promise<Menu> {
  const filters = compactMap(menu.items, ({ filter }) => filter).filter(({ value }) => value);
  if (filters.length === 0) return menu;
  const categories = itemsOf(await requester.ask(getAdultMarks(filters)), 'Categories', 'Category');
  const hidden = categories
    .filter(({ IsAdult }) => flagOf(IsAdult))
    .flatMap((category) => [category.id, ...itemsOf(category, 'Aliases', 'Alias').map(({ Value }) => Value)])
    .map(idOf);
  return new Menu({ ...menu, items: menu.items.filter(({ filter }) => !filter || !hidden.includes(filter.value)) });
}

/** A start wants it three times: for the home page, the menu and the recommendations. */
async function fetchRoot(adapter: QuorinAdapter): Promise<Fields> {
  const { body } = getRootCategory(adapter.facts);
  const last = adapter.rootCategory;
  const isFresh = last && last.body === body && Date.now() - last.askedMs < MINUTE_MS;
  const answer = await (isFresh ? last.answer : askForRoot(adapter, body));
  return itemsOf(answer, 'Categories', 'Category')[0] ?? {};
}

function askForRoot(adapter: QuorinAdapter, body: string | undefined): Promise<Fields> {
  const answer = adapter.requester.ask(getRootCategory);
  const asked = { body, askedMs: Date.now(), answer };
  adapter.rootCategory = asked;
  answer.catch(() => {
    if (adapter.rootCategory === asked) adapter.rootCategory = undefined;
  });
  return answer;
}

async function getHomePage(adapter: QuorinAdapter): Promise<Page> {
  const link = findSoftLink(await fetchRoot(adapter), SoftLinkQualifier.SwimLanesForHome);
  if (link) return getCategoryPage(adapter, link);
  Log.debug('categoryPages', 'The root category leads to no home page, so the built-in rows make one');
  await loadAllTexts();
  const rows = {
    [SpecialFilter.VODRecommendations]: t('recommendations.vod'),
    [SpecialFilter.EPGRecommendations]: t('recommendations.epg'),
    [SpecialFilter.WatchList]: t('recommendations.watchList'),
    [SpecialFilter.ContinueWatching]: t('recommendations.continueWatching'),
  };
  return createPage(Object.entries(rows).map(([value, title]) => createRow(title, { ...ROW, isSpecial: true, value })));
}

function createRow(title: string, filter: ContentFilter): Component {
  const type = filter.isSpecial ? ComponentDataSourceType.SpecialFilter : ComponentDataSourceType.Node;
  return { title, type: ComponentType.Swimlane, dataSource: { type, filters: [filter] } };
}

function createPage(components: readonly Component[], { title = '', slug = '' } = {}): Page {
  const componentGroup = [{ title: '', components }];
  return appendRequestedSwimlanesLimit({ title, slug, type: '', layout: '', componentGroup });
}
