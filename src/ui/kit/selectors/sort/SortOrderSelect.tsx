import { useTranslation } from '../../../../i18n/useTranslation';
import type { Sorting } from '../../../../model/catalog/sorting';
import { isMobile } from '../../../../platform/flags';
import { IconType } from '../../icon/IconType';
import { OptionPicker } from '../picker/OptionPicker';
import type { OptionPickerProps } from '../picker/optionPickerProps';
import type { SortOption } from './sortOptions';
import { createOptionKey, defaultOptionKey } from './sortOptions';

export interface SortOrderSelectProps<Type extends string>
  extends Pick<OptionPickerProps, 'label' | 'columnCount' | 'focusPriority' | 'style'> {
  readonly options: readonly SortOption<Type>[];
  /** None, here and in the report, is the default order. */
  readonly currentSortOrder?: Sorting<Type>;
  readonly onSortOrderSelected: (order: Sorting<Type> | undefined) => void;
}

export function SortOrderSelect<Type extends string>(props: SortOrderSelectProps<Type>) {
  const { currentSortOrder, onSortOrderSelected, label, ...picker } = props;
  const { t } = useTranslation();
  const report = (key: string) => {
    const chosen = props.options.find((option) => option.key === key);
    if (chosen) onSortOrderSelected(chosen.sortOption);
  };

  return (
    <OptionPicker
      {...picker}
      icon={isMobile ? IconType.Sort : undefined}
      label={isMobile ? label : (label ?? t('sorting.sortBy'))}
      defaultOptionKey={currentSortOrder ? createOptionKey(currentSortOrder) : defaultOptionKey}
      onOptionSelected={report}
    />
  );
}
