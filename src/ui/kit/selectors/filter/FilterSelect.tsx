/*
 * Adapts a list of typed filters to the general `OptionPicker`, which works with string keys. The
 * current filter goes in as the default key, and a chosen key is turned back into its filter
 * before the caller hears of it.
 */
import { useContext, useMemo } from 'react';
import { useTranslation } from '../../../../i18n/useTranslation';
import { VodFilter } from '../../../../model/catalog/ContentFilter';
import { isMobile } from '../../../../platform/flags';
import type { TestProps } from '../../../foundation/hooks/useTestID';
import { TestIDContext, useTestID } from '../../../foundation/hooks/useTestID';
import { IconType } from '../../icon/IconType';
import { OptionPicker } from '../picker/OptionPicker';
import type { OptionPickerProps } from '../picker/optionPickerProps';
import type { FilterOption } from './filterOptions';

export interface FilterSelectProps<Filter>
  extends TestProps,
    Pick<OptionPickerProps, 'label' | 'style' | 'focusPriority'> {
  /** Without any, nothing is shown. */
  readonly filterOptions: readonly FilterOption<Filter>[];
  /**
   * Looked up as an option's key, so each option's `key` should equal its `filter`. If absent,
   * `VodFilter.All` is used.
   */
  readonly currentFilter?: Filter;
  readonly onFilterSelected: (filter: Filter) => void;
}

export function FilterSelect<Filter extends string>({ filterOptions, label, ...props }: FilterSelectProps<Filter>) {
  const { t } = useTranslation();
  const outerIDs = useContext(TestIDContext);
  const modalID = useTestID(props, 'ModalFilter') ?? 'modal_filter';
  // Adds this picker's modal ID to those inherited from outside. The memo keeps the context value
  // stable between renders.
  const testIDs = useMemo(() => ({ ...outerIDs, Modal: modalID }), [outerIDs, modalID]);
  // Must stay below the hooks, which have to run in the same order on every render.
  if (filterOptions.length === 0) return null;

  // A key that matches no option is ignored.
  const report = (key: string) => {
    const chosen = filterOptions.find((option) => option.key === key);
    if (chosen) props.onFilterSelected(chosen.filter);
  };
  return (
    <TestIDContext value={testIDs}>
      <OptionPicker
        icon={isMobile ? IconType.FiltersSearch : undefined}
        label={isMobile ? label : (label ?? t('filter.filter'))}
        options={filterOptions}
        defaultOptionKey={props.currentFilter ?? VodFilter.All}
        onOptionSelected={report}
        focusPriority={props.focusPriority}
        style={props.style}
      />
    </TestIDContext>
  );
}
