/*
 * Builds a `Page` from JSON of any shape and then numbers its recommendation rows. Each component
 * goes to the older parser first and to the current one if that declines. The numbering must
 * follow the parsing, because its counts are to cover only the rows that were kept. It works on
 * copies and leaves the page it is given unchanged.
 */
import { fieldsOf, recordsOf, textOf } from '../core/lenient';
import { t } from '../i18n/i18n';
import { SpecialFilter } from '../model/catalog/ContentFilter';
import { isComponentFilterBased } from './componentKinds';
import { componentParser } from './componentParser';
import { legacyComponentParser } from './legacyComponentParser';
import type { Component, FilterComponent, Page } from './Page';
import { many, oneOf } from './parsers';

/** Null for an answer that is no page. A component that can't be read is left out, and the rest stands. */
export function pageFromJson(json: unknown): Page | null {
  const fields = fieldsOf(json);
  const slug = textOf(fields.slug);
  if (!slug) return null;

  const all = recordsOf(fields.components);
  // The first record settles the placeholder before anything is parsed, even if that component is
  // itself left out later. Without components it is "", and the page has one empty group.
  const placeholder = textOf(all[0]?.placeholder);
  const placed = all.filter((component) => textOf(component.placeholder) === placeholder);
  return appendRequestedSwimlanesLimit({
    title: textOf(fields.title),
    slug,
    type: textOf(fields.type),
    layout: textOf(fields.layout),
    componentGroup: [{ title: placeholder, components: many(oneOf(legacyComponentParser, componentParser))(placed) }],
  });
}

/** The back office computes all recommendation rows of a kind at once: each row must know how many, and which it is. */
export function appendRequestedSwimlanesLimit(page: Page): Page {
  // Only the first group is numbered; the others pass through as they are.
  const [group, ...otherGroups] = page.componentGroup;
  if (!group) return page;
  const rows = group.components.filter(isComponentFilterBased);
  const components = group.components.map((row) => (isComponentFilterBased(row) ? numberRow(row, rows) : row));
  return { ...page, componentGroup: [{ ...group, components }, ...otherGroups] };
}

function numberRow(row: FilterComponent, rows: readonly FilterComponent[]): Component {
  const [filter, ...otherFilters] = row.dataSource.filters;
  const title = filter && findRecommendationTitle(filter.value);
  // Only the first filter decides whether a row is a recommendation. Any other row is returned as
  // it is, with its own title.
  if (!filter || title === undefined) return row;
  const ofKind = rows.filter(({ dataSource }) => dataSource.filters[0]?.value === filter.value);
  // `indexOf` compares by identity. That works because `rows` holds the same objects as the group;
  // if they were copied beforehand, each index would be -1.
  const numbered = { ...filter, index: ofKind.indexOf(row), requestedSwimlaneLimit: ofKind.length };
  return { ...row, title, dataSource: { ...row.dataSource, filters: [numbered, ...otherFilters] } };
}

function findRecommendationTitle(filterValue: string): string | undefined {
  if (filterValue === SpecialFilter.RecommendationsForWatchedMovie) return t('recommendations.moreLikeThis.unnamed');
  if (filterValue === SpecialFilter.RecommendationsForWatchedGenre) return t('recommendations.byGenre.unnamed');
  return undefined;
}
