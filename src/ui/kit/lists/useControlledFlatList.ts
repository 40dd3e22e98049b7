import { useReducer, useRef } from 'react';
import { withinBoundaries } from '../../../core/numbers';
import { useChangeEffect } from '../../foundation/hooks/useChangeEffect';
import { useFlatListLayout } from '../../foundation/hooks/useFlatListLayout';
import { useFunction } from '../../foundation/hooks/useFunction';
import { useDirection } from '../../foundation/hooks/useRtl';
import type { ScrollMetrics } from '../../foundation/paging/scrollViewPager';
import type { FlatListHandle } from './flatListProps';

interface Control<Item> {
  readonly keyPrefix: string;
  readonly items: readonly Item[];
  readonly itemLength: number;
  readonly currentItemIndex: number;
  /** The viewer's swipe has come to rest on another item. */
  setCurrentItemIndex(index: number): void;
  onCenterItemIndexChange?(index: number): void;
  onScrollStart?(): void;
  onScrollEnd?(): void;
}

/**
 * The `key` and the props of a horizontal `ZorvanFlatList` that rests on the current item. Items narrower than the
 * list are centred by the caller's padding of the content.
 */
export function useControlledFlatList<Item>(control: Control<Item>) {
  const { keyPrefix, items, itemLength, currentItemIndex } = control;
  const { getItemLayout, calculateItemOffset } = useFlatListLayout({ itemLength });
  const ref = useRef<FlatListHandle>(null);
  const centreIndex = useRef(currentItemIndex);
  const isSwiping = useRef(false);
  const [swipeCount, countSwipe] = useReducer((count: number) => count + 1, 0);

  // The list is rebuilt, and the end of a swipe over the former one is never told.
  useChangeEffect(() => {
    isSwiping.current = false;
  }, [itemLength]);
  // Also after each swipe: the caller may have refused the item that it ended on.
  useChangeEffect(() => {
    if (!isSwiping.current) ref.current?.scrollToOffset({ offset: calculateItemOffset(currentItemIndex) });
  }, [currentItemIndex, swipeCount, items.length]);

  const indexAt = ({ contentOffset }: ScrollMetrics) =>
    withinBoundaries(0, items.length - 1, Math.round(contentOffset.x / itemLength) || 0);

  return {
    key: `${keyPrefix}-${itemLength}-${useDirection()}`,
    ref,
    data: items,
    horizontal: true,
    getItemLayout,
    initialScrollIndex: currentItemIndex,
    snapToInterval: itemLength,
    onScroll: useFunction((metrics: ScrollMetrics) => {
      if (indexAt(metrics) === centreIndex.current) return;
      centreIndex.current = indexAt(metrics);
      control.onCenterItemIndexChange?.(centreIndex.current);
    }),
    onScrollBeginDrag: useFunction(() => {
      isSwiping.current = true;
      control.onScrollStart?.();
    }),
    onScrollEndDrag: useFunction(() => control.onScrollEnd?.()),
    onMomentumScrollEnd: useFunction((metrics: ScrollMetrics) => {
      isSwiping.current = false;
      if (indexAt(metrics) !== currentItemIndex) control.setCurrentItemIndex(indexAt(metrics));
      countSwipe();
    }),
  };
}
