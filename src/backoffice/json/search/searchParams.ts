import type { SearchEpgFilter, SearchQuery } from '../../../model/catalog/search';
import { AvailabilityInTime, SearchFilterKey } from '../../../model/catalog/search';
import { SearchGlobalFilter, SearchProfile } from '../protocol/vocabulary';

const GLOBAL_FILTERS: Readonly<Record<AvailabilityInTime, SearchGlobalFilter | undefined>> = {
  [AvailabilityInTime.Past]: SearchGlobalFilter.PastEvents,
  [AvailabilityInTime.Current]: SearchGlobalFilter.OngoingEvents,
  [AvailabilityInTime.Future]: SearchGlobalFilter.FutureEvents,
  [AvailabilityInTime.All]: undefined,
};

/** Servers refuse a slash within a path segment even when it is encoded. The encoding is left to the builder. */
export function preparePhrase(phrase: string): string {
  const segment = phrase.replace(/\/+/g, ' ').trim();
  // Dots alone lead to another address.
  return /^\.{1,2}$/.test(segment) ? '' : segment;
}

export function getEpgGlobalFilterParams(filter: SearchEpgFilter): { globalFilter?: SearchGlobalFilter } {
  const globalFilter = GLOBAL_FILTERS[filter.availabilityInTime];
  return globalFilter ? { globalFilter } : {};
}

/** The back office takes one profile only. */
export function searchProfileQueryParams(fields: SearchQuery['fields'] = []): { profile?: SearchProfile } {
  if (fields.includes(SearchFilterKey.Title)) return { profile: SearchProfile.OnlyTitle };
  if (fields.includes(SearchFilterKey.CastAndCrew)) return { profile: SearchProfile.CastAndCrew };
  return fields.includes(SearchFilterKey.Description) ? { profile: SearchProfile.Synopsis } : {};
}
