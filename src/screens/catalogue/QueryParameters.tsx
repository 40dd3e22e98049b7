import { useState } from 'react';
import { isSeenFilterAvailableForFilter } from '../../cms/filterRules';
import { mw } from '../../core/mw';
import type { ContentFilter, VodFilter } from '../../model/catalog/ContentFilter';
import type { Sorting, SortVodBy } from '../../model/catalog/sorting';
import type { MediaObject } from '../../model/media/MediaObject';
import { dimensions } from '../../ui/foundation/dimensions';
import { useAsyncRequest } from '../../ui/foundation/hooks/useAsyncRequest';
import { TestIDContext } from '../../ui/foundation/hooks/useTestID';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { createVodFilterOptions } from '../../ui/kit/selectors/filter/filterOptions';
import { VodScreenQueryParameters } from '../../ui/kit/selectors/VodScreenQueryParameters';

/** In which order the viewer wants to see which of the titles. */
export interface GridQuery {
  readonly sorting?: Sorting<SortVodBy>;
  readonly filter?: VodFilter;
}

export interface QueryParametersProps {
  readonly query: GridQuery;
  readonly filters: readonly ContentFilter[];
  /** As far as they are loaded. */
  readonly items: readonly MediaObject[];
  readonly onChange: (query: GridQuery) => void;
}

const TEST_IDS = { ModalFilter: 'modal_filter_by_seen' };

const styles = createStyles({
  spread: { justifyContent: 'space-between', paddingBottom: dimensions.margins.large },
  atEnd: { justifyContent: 'flex-end', paddingBottom: dimensions.margins.large },
});

export function QueryParameters({ query, filters, items, onChange }: QueryParametersProps) {
  const { data: sortOptions = [] } = useAsyncRequest(() => mw.catalog.getAvailableVODSortOptions());
  const [filterOptions] = useState(createVodFilterOptions);
  // Once offered it stays, also while another list is loading or when that has nothing to filter.
  const [hasFilter, setHasFilter] = useState(false);
  const isFilterable = filters[0] !== undefined && isSeenFilterAvailableForFilter(filters[0]);
  if (!hasFilter && isFilterable && mw.catalog.isSeenFilterAvailableForMedia(items)) setHasFilter(true);

  const hasSorting = sortOptions.length > 0;
  if (!hasSorting && !hasFilter) return null;
  return (
    <TestIDContext value={TEST_IDS}>
      <VodScreenQueryParameters
        shouldDisplayQueryParameters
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
