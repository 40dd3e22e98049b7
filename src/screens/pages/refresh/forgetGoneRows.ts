import { isComponentFilterBased } from '../../../cms/componentKinds';
import type { Component } from '../../../cms/Page';
import { mw } from '../../../core/mw';
import type { ContentFilter } from '../../../model/catalog/ContentFilter';
import { generateFiltersKey } from '../../../model/catalog/ContentFilter';

const KNOWN_PAGES = 32;

/** By page, and then by their key, the filters of the rows that it last had. The page that was shown last is the last. */
const shownPages = new Map<string, ReadonlyMap<string, readonly ContentFilter[]>>();

/** The operator has taken rows off the page, so what they held needn't be kept any longer. */
export function forgetGoneRows(slug: string, components: readonly Component[]): void {
  const lists = components.filter(isComponentFilterBased).map(({ dataSource }) => dataSource.filters);
  const shown = new Map(lists.map((filters) => [generateFiltersKey(filters), filters]));
  for (const [key, filters] of shownPages.get(slug) ?? []) if (!shown.has(key)) mw.catalog.removeCachedContent(filters);
  shownPages.delete(slug);
  shownPages.set(slug, shown);
  const [oldest] = shownPages.keys();
  if (oldest !== undefined && shownPages.size > KNOWN_PAGES) shownPages.delete(oldest);
}
