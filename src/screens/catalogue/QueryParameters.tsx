import { useState } from 'react';
import type { VodFilter } from '../../model/catalog/ContentFilter';
import type { Sorting, SortVodBy } from '../../model/catalog/sorting';
import { isBigScreen } from '../../platform/flags';
import { dimensions } from '../../ui/foundation/dimensions';
import { TestIDContext } from '../../ui/foundation/hooks/useTestID';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { createVodFilterOptions } from '../../ui/kit/selectors/filter/filterOptions';
import { VodScreenQueryParameters } from '../../ui/kit/selectors/VodScreenQueryParameters';
import type { GridPickers } from './useGridPickers';
import { pickersHeight } from './useGridPickers';

/** In which order the viewer wants to see which of the titles. */
export interface GridQuery {
  readonly sorting?: Sorting<SortVodBy>;
  readonly filter?: VodFilter;
}

export interface QueryParametersProps extends GridPickers {
  readonly query: GridQuery;
  readonly onChange: (query: GridQuery) => void;
}

const TEST_IDS = { ModalFilter: 'modal_filter_by_seen' };

const { margins } = dimensions;

const row = isBigScreen ? { height: pickersHeight, paddingBottom: margins.xLarge } : { paddingBottom: margins.large };

const styles = createStyles({
  spread: { justifyContent: 'space-between', ...row },
  atEnd: { justifyContent: 'flex-end', ...row },
});

export function QueryParameters({ query, sortOptions, hasFilter, onChange }: QueryParametersProps) {
  const [filterOptions] = useState(createVodFilterOptions);
  const hasSorting = sortOptions.length > 0;
  return (
    <TestIDContext value={TEST_IDS}>
      <VodScreenQueryParameters
        shouldDisplaySortOptions={hasSorting}
        supportedSortOptions={sortOptions}
        currentSortOrder={query.sorting}
        onSortOrderSelected={(sorting) => onChange({ ...query, sorting })}
        isSeenFilterAvailable={hasFilter}
        filterOptions={filterOptions}
        currentFilter={query.filter}
        onFilterSelected={(filter) => onChange({ ...query, filter })}
        style={hasSorting ? styles.spread : styles.atEnd}
      />
    </TestIDContext>
  );
}
