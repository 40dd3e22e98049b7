import type { Translate } from '../../../../i18n/i18n';
import type { Sorting } from '../../../../model/catalog/sorting';
import { SortVodBy } from '../../../../model/catalog/sorting';
import { dimensions } from '../../../foundation/dimensions';
import type { ButtonIcon } from '../../buttons/ButtonContent';
import { IconPosition } from '../../buttons/ZorvanButtonTheme';
import { IconType } from '../../icon/IconType';
import type { PickerOption } from '../picker/optionPickerProps';

export interface SortOption<Type extends string> extends PickerOption {
  /** The option for the default order has none. */
  readonly sortOption?: Sorting<Type>;
}

export const defaultOptionKey = 'default';

/** Larger than the label's letters: it is all that tells two orders of the same name apart. */
const arrow = { size: dimensions.icon.medium, position: IconPosition.RIGHT, overrideSize: true };
export const sortOrderAscendingIconProps: ButtonIcon = { ...arrow, type: IconType.ArrowUpBold };
export const sortOrderDescendingIconProps: ButtonIcon = { ...arrow, type: IconType.ArrowDownBold };

export function createOptionKey({ type, ascending }: Sorting<string>): string {
  return `${type}.${ascending ? 'asc' : 'desc'}`;
}

export function createOption<Type extends string>(
  sortOption: Sorting<Type>,
  label: string,
  iconProps?: ButtonIcon,
): SortOption<Type> {
  return { key: createOptionKey(sortOption), label, iconProps, sortOption };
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
        createOption(descending, t('sorting.year'), sortOrderDescendingIconProps),
        createOption(ascending, t('sorting.year'), sortOrderAscendingIconProps),
      ];
    default:
      return [];
  }
}
