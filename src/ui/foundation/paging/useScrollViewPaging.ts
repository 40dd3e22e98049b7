/*
 * Links a list's scroll handler to the pager that fills it. Scroll metrics go to a tracker that
 * reports each content height once, and a removal announced by the pager makes it forget that
 * height.
 */
import { useEventListener } from '../hooks/useEventListener';
import { useFunction } from '../hooks/useFunction';
import { useLazyValue } from '../hooks/useLazyValue';
import type { Pager } from './Pager';
import { PagerDataChangeType, PagerEvent } from './PagerEvent';
import type { ScrollMetrics } from './scrollViewPager';
import { createScrollViewPager } from './scrollViewPager';

interface Paging<Item> {
  readonly onEndReached?: () => void;
  /**
   * In heights of the visible part. If left out, onScroll takes 1.
   */
  readonly onEndReachedThreshold?: number;
  /** When it is cleared, the end can be reported again. */
  readonly pager?: Pager<Item>;
}

/** The handler for a list's `onScroll`. */
export function useScrollViewPaging<Item>({ onEndReached, onEndReachedThreshold, pager }: Paging<Item>) {
  const scrollPager = useLazyValue(createScrollViewPager);
  useEventListener(
    PagerEvent.DataChanged,
    ({ changeType }) => {
      // A list loaded anew may reach the very height reported before, and its end would then go
      // unreported.
      if (changeType === PagerDataChangeType.Removed) scrollPager.reset();
    },
    pager,
  );
  return useFunction((metrics: ScrollMetrics) => scrollPager.onScroll(metrics, onEndReached, onEndReachedThreshold));
}
