/*
 * Follows a scroll view's gesture from drag through coast to rest, and reports each stage to the
 * handlers in its props. Moves are gathered into delayed `onScroll` calls.
 */
import { useRef } from 'react';
import { useFunction } from '../../foundation/hooks/useFunction';
import { useTimer } from '../../foundation/hooks/useTimer';
import type { ScrollMetrics, ZorvanScrollViewProps } from './scrollViewProps';

/** Browsers tell of no end of scrolling: it is over when nothing has moved for this long. */
const REST_MS = 150;

/**
 * Goes from none to dragging to coasting and back. A new drag may also interrupt a coast, whose
 * end is then not reported.
 */
type Gesture = 'none' | 'dragging' | 'coasting';

function closeKeyboard(): void {
  if (document.activeElement instanceof HTMLInputElement) document.activeElement.blur();
}

/** Turns the movements of a scroll view into the calls of its scroll handlers, none sooner than `getDelayMs` says. */
export function useScrollReports(props: ZorvanScrollViewProps, getMetrics: () => ScrollMetrics, getDelayMs = () => 0) {
  const gesture = useRef<Gesture>('none');
  const isReportDue = useRef(false);
  const reportTimer = useTimer();
  const restTimer = useTimer();

  const report = useFunction((name: 'onScroll' | 'onScrollBeginDrag' | 'onScrollEndDrag' | 'onMomentumScrollEnd') =>
    props[name]?.(getMetrics()),
  );
  const awaitRest = () =>
    restTimer.setTimer(() => {
      // The content may have been seized again since the timer was set.
      if (gesture.current !== 'coasting') return;
      gesture.current = 'none';
      report('onMomentumScrollEnd');
    }, REST_MS);

  return {
    onMove(): void {
      if (gesture.current === 'coasting') awaitRest();
      // One pending report covers all moves until it fires, since the metrics are read only then.
      // With a throttle of 100, moves at 0, 40 and 90 ms give one report at 100.
      if (!props.onScroll || isReportDue.current) return;
      isReportDue.current = true;
      reportTimer.setTimer(
        () => {
          isReportDue.current = false;
          report('onScroll');
        },
        Math.max(getDelayMs(), props.scrollEventThrottle ?? 0),
      );
    },
    onDrag(): void {
      if (gesture.current === 'dragging') return;
      gesture.current = 'dragging';
      if (props.keyboardDismissMode === 'on-drag') closeKeyboard();
      report('onScrollBeginDrag');
    },
    onRelease(): void {
      if (gesture.current !== 'dragging') return;
      gesture.current = 'coasting';
      report('onScrollEndDrag');
      // Needed here as well as in `onMove`: a release without any coast brings no further move.
      awaitRest();
    },
  };
}
