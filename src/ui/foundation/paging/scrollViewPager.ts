import type { Size } from '../../../model/pictures/Picture';

export interface ScrollMetrics {
  readonly contentOffset: { readonly x: number; readonly y: number };
  readonly contentSize: Size;
  /** Of the visible part. */
  readonly layoutMeasurement: Size;
}

/** Reports the end of a vertical list once for each height of its content, and again after `reset`. */
export function createScrollViewPager() {
  let reportedHeight: number | undefined;
  return {
    /** `threshold` is how near the end counts, in heights of the visible part. */
    onScroll(metrics: ScrollMetrics, onEndReached?: () => void, threshold = 1): void {
      const { contentOffset, contentSize, layoutMeasurement } = metrics;
      const { height } = contentSize;
      const visibleHeight = layoutMeasurement.height;
      // Offsets are fractional and heights are rounded: the very end may lie up to a unit short.
      const isNearEnd = height - contentOffset.y - visibleHeight <= Math.max(1, threshold * visibleHeight);
      if (!isNearEnd || height === reportedHeight) return;
      reportedHeight = height;
      onEndReached?.();
    },
    reset(): void {
      reportedHeight = undefined;
    },
  };
}
