import { withinBoundaries } from '../../../core/numbers';
import type { ScrollMetrics } from './scrollViewProps';

/** A stretch along the axis of scrolling, counted from the start of the content. */
export interface Span {
  readonly start: number;
  readonly end: number;
}

/** A scroll view along its axis. */
export interface ScrollExtent {
  readonly offset: number;
  readonly visible: number;
  readonly total: number;
}

export interface RevealOptions {
  /** How much of its neighbours is shown with the element, where there is room. */
  readonly margin: number;
  /** No key leads further, so whatever stands before the first element, or after the last, comes along with it. */
  readonly isFirst: boolean;
  readonly isLast: boolean;
}

export function extentOf(metrics: ScrollMetrics, horizontal: boolean): ScrollExtent {
  const length = horizontal ? 'width' : 'height';
  return {
    offset: metrics.contentOffset[horizontal ? 'x' : 'y'],
    visible: metrics.layoutMeasurement[length],
    total: metrics.contentSize[length],
  };
}

export function limitOffset(offset: number, { visible, total }: ScrollExtent): number {
  return withinBoundaries(0, total - visible, offset);
}

/** The offset that shows the element with the least movement. Of one longer than the view it shows the start. */
export function offsetToReveal({ start, end }: Span, extent: ScrollExtent, options: RevealOptions): number {
  const { offset, visible, total } = extent;
  const showsStart = end <= visible && options.isFirst;
  const showsEnd = start >= total - visible && options.isLast;
  if (showsStart || showsEnd) return limitOffset(showsStart ? 0 : total, extent);
  const margin = withinBoundaries(0, options.margin, (visible - (end - start)) / 2);
  return limitOffset(Math.min(Math.max(offset, end + margin - visible), start - margin), extent);
}
