import type { Translate } from '../../../../i18n/i18n';
import type { Sorting } from '../../../../model/catalog/sorting';
import { SortVodBy } from '../../../../model/catalog/sorting';
import { size } from '../../../foundation/scales';
import { IconPosition } from '../../buttons/ZorvanButtonTheme';
import { IconType } from '../../icon/IconType';
import type { PickerOption } from '../picker/optionPickerProps';

export interface SortOption<Type extends string> extends PickerOption {
  /** The option for the default order has none. */
  readonly sortOption?: Sorting<Type>;
}

export const defaultOptionKey = 'default';

export function createOptionKey({ type, ascending }: Sorting<string>): string {
  return `${type}.${ascending ? 'asc' : 'desc'}`;
}

const ARROW_SIZE = size(16, 7);

/**
 * Where the direction has words, the label stands for both, and an arrow tells them apart. A screen reader says the words
 * behind the label, since whoever speaks to the device names what can be read.
 */
export function createOption<Type extends string>(
  sortOption: Sorting<Type>,
  label: string,
  direction?: string,
): SortOption<Type> {
  const type = sortOption.ascending ? IconType.ArrowUpBold : IconType.ArrowDownBold;
  return {
    key: createOptionKey(sortOption),
    label,
    sortOption,
    ...(direction && {
      accessibilityLabel: `${label}: ${direction}`,
      iconProps: { type, size: ARROW_SIZE, position: IconPosition.RIGHT, overrideSize: true },
    }),
  };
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
      return [
        createOption(descending, t('sorting.year'), t('sorting.newestFirst')),
        createOption(ascending, t('sorting.year'), t('sorting.oldestFirst')),
      ];
    default:
      return [];
  }
}
