import { useLayoutEffect, useState } from 'react';
import { useAnimatedValue } from '../../../foundation/animation/useAnimation';
import { useFunction } from '../../../foundation/hooks/useFunction';
import { useLazyMemo } from '../../../foundation/hooks/useLazyMemo';
import type { PagedListItem } from './pagedListProps';
import { getFirstIndexForSelection } from './pagedWindow';

/** Where the selected item stands, or -1. Another object only when that or the items change, not when they are refreshed. */
export function useSelectedPlace(items: readonly PagedListItem[], selectedItemId?: PagedListItem['id']) {
  const ids = items.map(({ id }) => id);
  return useLazyMemo(
    () => ({ index: items.findIndex(({ id }) => id === selectedItemId), count: ids.length }),
    [selectedItemId, ...ids],
  );
}

/** A window that follows the selection jumps; one that is set, for the focus or an arrow, slides. */
export function usePagedListScrolling(
  items: readonly PagedListItem[],
  visibleItems: number,
  tilePitch: number,
  selectedItemId?: PagedListItem['id'],
) {
  const [{ first, doNotAnimate }, setWindow] = useState({ first: 0, doNotAnimate: false });
  const moveTo = useFunction((index: number, isJump: boolean) => {
    if (index !== first) setWindow({ first: index, doNotAnimate: isJump });
  });
  const showSelected = useFunction((index: number, count: number) =>
    moveTo(getFirstIndexForSelection(index, { first, visible: visibleItems, count }), true),
  );
  const selected = useSelectedPlace(items, selectedItemId);
  useLayoutEffect(() => showSelected(selected.index, selected.count), [selected, showSelected]);

  const position = useAnimatedValue(0);
  useLayoutEffect(() => position.setValue(-first * tilePitch), [position, first, tilePitch]);

  const setFirstVisibleItemIndex = useFunction((index: number) => moveTo(index, false));
  return { firstVisibleItemIndex: first, setFirstVisibleItemIndex, position, doNotAnimate };
}
