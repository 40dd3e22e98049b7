import { useLayoutEffect, useState } from 'react';
import { useAnimatedValue } from '../../../foundation/animation/useAnimation';
import { useFunction } from '../../../foundation/hooks/useFunction';
import type { PagedListItem } from './pagedListProps';
import { getFirstIndexForSelection } from './pagedWindow';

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
  useLayoutEffect(() => {
    const selectedIndex = items.findIndex(({ id }) => id === selectedItemId);
    showSelected(selectedIndex, items.length);
  }, [items, selectedItemId, showSelected]);

  const position = useAnimatedValue(0);
  useLayoutEffect(() => position.setValue(-first * tilePitch), [position, first, tilePitch]);

  const setFirstVisibleItemIndex = useFunction((index: number) => moveTo(index, false));
  return { firstVisibleItemIndex: first, setFirstVisibleItemIndex, position, doNotAnimate };
}
