import { adapterContext } from '../backoffice/core/AdapterContext';
import { dateToDateString } from '../core/dates';
import type { QueryParams } from '../core/url';
import type { ContentFilter } from '../model/catalog/ContentFilter';
import { SpecialFilter } from '../model/catalog/ContentFilter';

const AnonymousSpecialFilters: readonly string[] = [
  SpecialFilter.EPGRecommendations,
  SpecialFilter.VODRecommendations,
  SpecialFilter.ContinueWatching,
  SpecialFilter.RecommendationsForWatchedMovie,
  SpecialFilter.RecommendationsForWatchedGenre,
  SpecialFilter.OsSdk,
];

export function isSpecialFilter(value: string): boolean {
  return Object.values<string>(SpecialFilter).includes(value);
}

/** A guest has no lists of their own. */
export function isAllowedSpecialFilter(value: string): boolean {
  return AnonymousSpecialFilters.includes(value) || (isSpecialFilter(value) && !adapterContext.viewer.isGuest);
}

/** The title of such a row is asked of the catalogue when the row is shown. */
export function requiresSwimlaneDynamicTitle({ value }: ContentFilter): boolean {
  return (
    value === SpecialFilter.RecommendationsForWatchedMovie || value === SpecialFilter.RecommendationsForWatchedGenre
  );
}

export function isSeenFilterAvailableForFilter(filter: ContentFilter): boolean {
  return filter.value !== SpecialFilter.ContinueWatching && !requiresSwimlaneDynamicTitle(filter);
}

/** The name is left as it is: the request encodes it. */
export function dateRangeFilterParameter(field: string, from: Date, to: Date): QueryParams {
  return { [`parameters[${field}:range]`]: `${dateToDateString(from)},${dateToDateString(to)}` };
}
