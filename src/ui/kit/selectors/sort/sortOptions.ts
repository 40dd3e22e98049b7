import type { Translate } from '../../../../i18n/i18n';
import type { Sorting } from '../../../../model/catalog/sorting';
import { SortVodBy } from '../../../../model/catalog/sorting';
import type { PickerOption } from '../picker/optionPickerProps';

export interface SortOption<Type extends string> extends PickerOption {
  /** The option for the default order has none. */
  readonly sortOption?: Sorting<Type>;
}

export const defaultOptionKey = 'default';

export function createOptionKey({ type, ascending }: Sorting<string>): string {
  return `${type}.${ascending ? 'asc' : 'desc'}`;
}

export function createOption<Type extends string>(sortOption: Sorting<Type>, label: string): SortOption<Type> {
  return { key: createOptionKey(sortOption), label, sortOption };
}

export function createVodSortOptions(type: SortVodBy, t: Translate): SortOption<SortVodBy>[] {
  const ascending = { type, ascending: true };
  const descending = { type, ascending: false };
  switch (type) {
    case SortVodBy.Default:
      return [{ key: defaultOptionKey, label: t('sorting.default') }];
    case SortVodBy.Relevance:
      return [createOption(ascending, t('sorting.relevance'))];
    case SortVodBy.Title:
      return [createOption(ascending, t('sorting.a-z')), createOption(descending, t('sorting.z-a'))];
    case SortVodBy.ProductionYear:
      return [createOption(descending, t('sorting.newestFirst')), createOption(ascending, t('sorting.oldestFirst'))];
    default:
      return [];
  }
}
