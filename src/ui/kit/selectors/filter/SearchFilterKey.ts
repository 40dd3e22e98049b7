/*
 * Names the fields a search can be limited to and the text shown for each.
 */
import type { TextKey } from '../../../../i18n/textKeys';

/** The field in which a search looks. */
export enum SearchFilterKey {
  All = 'all',
  Title = 'title',
  CastAndCrew = 'castAndCrew',
  Description = 'description',
}

/**
 * The `Record` type makes a new key without a text fail to compile.
 */
export const SearchFilterOptionsKeys: Readonly<Record<SearchFilterKey, TextKey>> = {
  [SearchFilterKey.All]: 'filter.all',
  [SearchFilterKey.Title]: 'filter.title',
  [SearchFilterKey.CastAndCrew]: 'filter.cast',
  [SearchFilterKey.Description]: 'filter.synopsis',
};
