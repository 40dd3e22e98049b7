/*
 * Lays out the order picker and the filter picker in one row that is a single focus parent. Each
 * picker has its own flag, and the row itself is drawn even when both are off. No state is kept
 * here: current values come in through props, and choices go straight to the caller's callbacks.
 */
import type { VodFilter } from '../../../model/catalog/ContentFilter';
import { isMobile } from '../../../platform/flags';
import { dimensions } from '../../foundation/dimensions';
import type { StyleProp } from '../../foundation/elements/style';
import { createStyles } from '../../foundation/theme/createStyles';
import { FocusParent } from '../focus/FocusParent';
import type { FilterSelectProps } from './filter/FilterSelect';
import { FilterSelect } from './filter/FilterSelect';
import type { VodSortOrderSelectProps } from './sort/VodSortOrderSelect';
import { VodSortOrderSelect } from './sort/VodSortOrderSelect';

interface Props
  extends Pick<VodSortOrderSelectProps, 'supportedSortOptions' | 'currentSortOrder' | 'onSortOrderSelected'>,
    Pick<FilterSelectProps<VodFilter>, 'filterOptions' | 'currentFilter' | 'onFilterSelected'> {
  readonly shouldDisplaySortOptions: boolean;
  /**
   * Decides on the whole filter picker. Even when true, `FilterSelect` draws nothing for an empty
   * `filterOptions`.
   */
  readonly isSeenFilterAvailable: boolean;
  readonly style?: StyleProp;
}

/**
 * One margin serves the row's edges and the gap between the pickers, so they change together.
 */
const vodCategoryScreenMargin = isMobile
  ? dimensions.screen.container.paddingHorizontal
  : dimensions.mainMenu.marginHorizontal;

/**
 * `sorting` has no end margin because the start margin of `filter` already makes the gap. With one
 * picker hidden, the other still keeps its distance from the start edge.
 */
const styles = createStyles({
  row: { width: '100%', flexDirection: 'row', alignItems: 'center' },
  sorting: { marginStart: vodCategoryScreenMargin },
  filter: { marginHorizontal: vodCategoryScreenMargin },
});

/** The pickers of order and filter, side by side. */
export function VodScreenQueryParameters(props: Props) {
  return (
    <FocusParent debugName="SortNFilter" movesByLine style={[styles.row, props.style]}>
      {props.shouldDisplaySortOptions && (
        <VodSortOrderSelect
          supportedSortOptions={props.supportedSortOptions}
          currentSortOrder={props.currentSortOrder}
          onSortOrderSelected={props.onSortOrderSelected}
          style={styles.sorting}
        />
      )}
      {props.isSeenFilterAvailable && (
        <FilterSelect
          filterOptions={props.filterOptions}
          currentFilter={props.currentFilter}
          onFilterSelected={props.onFilterSelected}
          style={styles.filter}
        />
      )}
    </FocusParent>
  );
}
