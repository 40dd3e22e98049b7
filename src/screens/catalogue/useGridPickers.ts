import { useState } from 'react';
import { isComponentFilterBased } from '../../cms/componentKinds';
import { isSeenFilterAvailableForFilter } from '../../cms/filterRules';
import type { Component } from '../../cms/Page';
import { mw } from '../../core/mw';
import type { SortVodBy } from '../../model/catalog/sorting';
import type { MediaObject } from '../../model/media/MediaObject';
import { dimensions } from '../../ui/foundation/dimensions';
import { useAsyncRequest } from '../../ui/foundation/hooks/useAsyncRequest';

export interface GridPickers {
  readonly sortOptions: readonly SortVodBy[];
  /** By what the viewer has seen. */
  readonly hasFilter: boolean;
}

/** On a big screen, with the space below them, where the focus ring of the grid needs room too. */
export const pickersHeight = dimensions.buttons.standard + dimensions.margins.xLarge;

const NO_OPTIONS: readonly SortVodBy[] = [];

/** What a viewer can choose about a grid, of whose titles `items` are loaded. */
export function useGridPickers(component: Component, items: readonly MediaObject[], enabled: boolean): GridPickers {
  const [filter] = enabled && isComponentFilterBased(component) ? component.dataSource.filters : [];
  const { data: sortOptions = NO_OPTIONS } = useAsyncRequest(() => mw.catalog.getAvailableVODSortOptions(), [], {
    enabled: filter !== undefined,
  });
  // Once offered it stays, also while another list is loading or when that has nothing to filter.
  const [hasFilter, setHasFilter] = useState(false);
  const isFilterable = filter !== undefined && isSeenFilterAvailableForFilter(filter);
  if (!hasFilter && isFilterable && mw.catalog.isSeenFilterAvailableForMedia(items)) setHasFilter(true);
  return { sortOptions, hasFilter };
}
