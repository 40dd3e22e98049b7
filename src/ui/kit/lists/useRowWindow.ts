import type { RefObject } from 'react';
import { useLayoutEffect, useMemo, useRef, useState } from 'react';
import { compareArrays } from '../../../core/lists';
import { withinBoundaries } from '../../../core/numbers';
import { useFunction } from '../../foundation/hooks/useFunction';
import { useLazyValue } from '../../foundation/hooks/useLazyValue';
import { useRtl } from '../../foundation/hooks/useRtl';
import { useTimer } from '../../foundation/hooks/useTimer';
import type { ZorvanFlatListProps } from './flatListProps';
import type { RowWindow } from './rowWindow';
import { listRows, nextWindow, placeRows } from './rowWindow';
import { extentOf } from './scrollGeometry';
import type { ScrollViewHandle } from './scrollViewProps';

/** Between two batches, so that keys and frames get their turn. */
const BATCH_PAUSE_MS = 50;

/** Which rows of a list are mounted, and where all of them lie. */
export function useRowWindow<Item>(
  props: ZorvanFlatListProps<Item>,
  rowKeys: readonly string[],
  scrollView: RefObject<ScrollViewHandle | null>,
) {
  const { data, horizontal, getItemLayout, initialScrollIndex = 0, initialNumToRender = 10 } = props;
  const { maxToRenderPerBatch = 8, onEndReachedThreshold = 1 } = props;
  const count = rowKeys.length;
  const isRtl = useRtl();
  const timer = useTimer();
  /** An empty element before the first row: the rows are its siblings. */
  const origin = useRef<HTMLDivElement>(null);
  const focusedKey = useRef<string>(undefined);
  const endReportedFor = useRef<number>(undefined);
  const lengths = useLazyValue(() => new Map<string, number>());
  const [measurement, setMeasurement] = useState(0);
  const [rowWindow, setRowWindow] = useState<RowWindow>(() => {
    const first = getItemLayout ? withinBoundaries(0, count - 1, initialScrollIndex) : 0;
    return { first, end: Math.max(first, initialScrollIndex) + initialNumToRender };
  });

  const place = () =>
    placeRows(count, (row) => getItemLayout?.(data ?? [], row).length ?? lengths.get(rowKeys[row] ?? ''));
  // biome-ignore lint/correctness/useExhaustiveDependencies: `measurement` stands for the content of `lengths`
  const starts = useMemo(place, [rowKeys, getItemLayout, measurement]);

  /** Measures the mounted rows, or those that have only just come, and answers where all rows start now. */
  const measureRows = useFunction((isOfNewOnly = false) => {
    let hasChanged = false;
    const elements = getItemLayout ? [] : (origin.current?.parentElement?.children ?? []);
    for (const element of Array.from(elements)) {
      const key = element.getAttribute('data-row');
      if (isOfNewOnly && key !== null && lengths.has(key)) continue;
      // The computed length has its fraction, and knows nothing of the canvas's scale.
      const length = key === null ? NaN : Number.parseFloat(getComputedStyle(element)[horizontal ? 'width' : 'height']);
      if (key === null || Number.isNaN(length) || lengths.get(key) === length) continue;
      lengths.set(key, length);
      hasChanged = true;
    }
    if (!hasChanged) return starts;
    setMeasurement((former) => former + 1);
    return place();
  });

  /** The length of the padding and the header before the first row. */
  const measureLead = useFunction(() => {
    const element = origin.current;
    if (!element?.parentElement) return 0;
    if (!horizontal) return element.offsetTop;
    return isRtl ? element.parentElement.offsetWidth - element.offsetLeft : element.offsetLeft;
  });

  const update = useFunction(() => {
    const metrics = scrollView.current?.getMetrics();
    const extent = metrics && extentOf(metrics, horizontal);
    if (!extent?.visible || count === 0) return;
    const start = extent.offset - measureLead();
    const sight = { start, end: start + extent.visible };
    const next = nextWindow(rowWindow, measureRows(true), sight, maxToRenderPerBatch);
    if (!compareArrays([next.first, next.end], [rowWindow.first, rowWindow.end])) setRowWindow(next);

    const remaining = extent.total - extent.offset - extent.visible;
    const isNearEnd = rowWindow.end >= count && remaining <= Math.max(1, onEndReachedThreshold * extent.visible);
    if (!isNearEnd) endReportedFor.current = undefined;
    if (!isNearEnd || endReportedFor.current === data?.length) return;
    endReportedFor.current = data?.length;
    props.onEndReached?.();
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: each batch, and new data, asks for the next
  useLayoutEffect(() => timer.setTimer(update, BATCH_PAUSE_MS), [rowWindow, starts]);
  useLayoutEffect(() => {
    if (count === 0) endReportedFor.current = undefined;
    const present = new Set(rowKeys);
    for (const key of lengths.keys()) if (!present.has(key)) lengths.delete(key);
  }, [rowKeys, count, lengths]);

  const onRowFocus = useFunction((row: number) => {
    focusedKey.current = rowKeys[row];
    // Reached only when the browser is too busy with a held key to run timers: the next repeat must find a row.
    const isAtEdge = (row <= rowWindow.first && row > 0) || (row >= rowWindow.end - 1 && row < count - 1);
    if (isAtEdge) setRowWindow({ ...rowWindow });
  });

  const focusedRow = focusedKey.current === undefined ? -1 : rowKeys.indexOf(focusedKey.current);
  // Data that has shrunk below the window shows its last rows until the view has followed.
  const shown = rowWindow.first < count ? rowWindow : { first: count - initialNumToRender, end: count };
  const rows = listRows(shown, count, focusedRow < 0 ? undefined : focusedRow);
  return { rows, starts, origin, update, onRowFocus, measureRows, measureLead };
}
