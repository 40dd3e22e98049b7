import type { VodFilter } from '../../../model/catalog/ContentFilter';
import { isMobile } from '../../../platform/flags';
import { dimensions } from '../../foundation/dimensions';
import type { StyleProp } from '../../foundation/elements/style';
import { useLazyEffect } from '../../foundation/hooks/useLazyEffect';
import { createStyles } from '../../foundation/theme/createStyles';
import { FocusParent } from '../focus/FocusParent';
import type { FocusParentProps } from '../focus/focusNodes';
import type { FilterSelectProps } from './filter/FilterSelect';
import { FilterSelect } from './filter/FilterSelect';
import type { VodSortOrderSelectProps } from './sort/VodSortOrderSelect';
import { VodSortOrderSelect } from './sort/VodSortOrderSelect';

export interface VodScreenQueryParametersProps
  extends Pick<VodSortOrderSelectProps, 'supportedSortOptions' | 'currentSortOrder' | 'onSortOrderSelected'>,
    Pick<FilterSelectProps<VodFilter>, 'filterOptions' | 'currentFilter' | 'onFilterSelected'>,
    Pick<FocusParentProps, 'enterStrategy' | 'onFocusEnter' | 'onFocusEscape'> {
  readonly shouldDisplayQueryParameters?: boolean;
  readonly shouldDisplaySortOptions?: boolean;
  readonly isSeenFilterAvailable?: boolean;
  readonly style?: StyleProp;
  readonly sortingContainerStyle?: StyleProp;
  readonly filterContainerStyle?: StyleProp;
  /** A page's stack waits for these three from each of its rows, although this one has nothing to load. */
  readonly onLoadStart?: () => void;
  readonly onLoadEnd?: (isEmpty: boolean) => void;
  readonly onFirstTileMount?: () => void;
}

const vodCategoryScreenMargin = isMobile
  ? dimensions.screen.container.paddingHorizontal
  : dimensions.mainMenu.marginHorizontal;

const styles = createStyles({
  row: { width: '100%', flexDirection: 'row', alignItems: 'center' },
  sorting: { marginStart: vodCategoryScreenMargin },
  filter: { marginHorizontal: vodCategoryScreenMargin },
});

/** The pickers of order and filter, side by side. */
export function VodScreenQueryParameters(props: VodScreenQueryParametersProps) {
  const {
    shouldDisplayQueryParameters: isShown,
    shouldDisplaySortOptions: hasSorting,
    isSeenFilterAvailable: hasFilter,
  } = props;
  const { supportedSortOptions, filterOptions, onLoadStart, onLoadEnd } = props;

  useLazyEffect(() => {
    const hasOptions = supportedSortOptions.length > 0 || filterOptions.length > 0;
    onLoadStart?.();
    onLoadEnd?.(!(isShown && (hasSorting || hasFilter) && hasOptions));
  }, [onLoadStart, onLoadEnd, supportedSortOptions, filterOptions, isShown, hasSorting, hasFilter]);
  useLazyEffect(() => {
    if (isShown) props.onFirstTileMount?.();
  }, [isShown]);
  if (!isShown) return null;

  return (
    <FocusParent
      debugName="SortNFilter"
      enterStrategy={props.enterStrategy}
      onFocusEnter={props.onFocusEnter}
      onFocusEscape={props.onFocusEscape}
      style={[styles.row, props.style]}
    >
      {hasSorting && (
        <VodSortOrderSelect
          supportedSortOptions={supportedSortOptions}
          currentSortOrder={props.currentSortOrder}
          onSortOrderSelected={props.onSortOrderSelected}
          style={[styles.sorting, props.sortingContainerStyle]}
        />
      )}
      {hasFilter && (
        <FilterSelect
          filterOptions={filterOptions}
          currentFilter={props.currentFilter}
          onFilterSelected={props.onFilterSelected}
          style={[styles.filter, props.filterContainerStyle]}
        />
      )}
    </FocusParent>
  );
}
