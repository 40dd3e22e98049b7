import type { TextKey } from '../../../../i18n/textKeys';
import { SearchFilterKey } from '../../../../model/catalog/search';

export const SearchFilterOptionsKeys: Readonly<Record<SearchFilterKey, TextKey>> = {
  [SearchFilterKey.All]: 'filter.all',
  [SearchFilterKey.Title]: 'filter.title',
  [SearchFilterKey.CastAndCrew]: 'filter.cast',
  [SearchFilterKey.Description]: 'filter.synopsis',
};
