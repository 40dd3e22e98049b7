/*
 * Leaves scrolling to a native overflow container and turns its touch, wheel and scroll events
 * into reports for the listeners in the props. `getMetrics` reads the state straight from the DOM,
 * and the imperative handle writes to it, both with the horizontal offset counted from where
 * reading starts. For snapping, the measured lengths of viewport and content decide where
 * `SnapPoints` lays its marks, so these are placed only after a first layout.
 */
import { useImperativeHandle, useRef } from 'react';
import { getScrollBehavior } from '../../foundation/animation/browserMotion';
import { View } from '../../foundation/elements/View';
import { useFunction } from '../../foundation/hooks/useFunction';
import { useRtl, useRtlSign } from '../../foundation/hooks/useRtl';
import { useShallowComparedState } from '../../foundation/hooks/useShallowComparedState';
import { createStyles } from '../../foundation/theme/createStyles';
import type { ScrollMetrics, ScrollViewHandle, ZorvanScrollViewProps } from './scrollViewProps';
import { contentStyleOf, showsIndicator, viewportStyleOf } from './scrollViewStyles';
import { useScrollReports } from './useScrollReports';
import './scrollView.css';

const styles = createStyles({
  x: { overflowX: 'auto', overflowY: 'hidden' },
  y: { overflowX: 'hidden', overflowY: 'auto' },
  locked: { overflowX: 'hidden', overflowY: 'hidden' },
  xSnapping: { scrollSnapType: 'x mandatory' },
  ySnapping: { scrollSnapType: 'y mandatory' },
  // Along its own axis only: a swipe across a row must still scroll the page.
  xStiff: { overscrollBehaviorX: 'none' },
  yStiff: { overscrollBehaviorY: 'none' },
});

/** The browser scrolls; this only listens. */
export function ScrollViewPiccolo(props: ZorvanScrollViewProps) {
  const { horizontal, pagingEnabled, snapToInterval } = props;
  const axis = horizontal ? 'x' : 'y';
  const rtlSign = useRtlSign();
  const viewport = useRef<HTMLElement>(null);
  const content = useRef<HTMLElement>(null);
  // Tells scrolling under a finger from scrolling by code or momentum. A ref, since nothing drawn
  // depends on it.
  const isTouched = useRef(false);

  // Right-to-left containers count `scrollLeft` from 0 downwards, so a sign of -1 turns -120 into
  // 120. The trailing `|| 0` turns the -0 that the product yields at the start into a plain 0.
  // Before mounting, all values are 0.
  const getMetrics = useFunction((): ScrollMetrics => {
    const view = viewport.current;
    return {
      contentOffset: { x: rtlSign * (view?.scrollLeft ?? 0) || 0, y: view?.scrollTop ?? 0 },
      contentSize: { width: view?.scrollWidth ?? 0, height: view?.scrollHeight ?? 0 },
      layoutMeasurement: { width: view?.clientWidth ?? 0, height: view?.clientHeight ?? 0 },
    };
  });
  const reports = useScrollReports(props, getMetrics);
  // Both axes are set at each call, so a coordinate left out goes to 0. The sign is the one used
  // in `getMetrics`, which keeps offsets read there valid here.
  const scrollTo = useFunction<Parameters<ScrollViewHandle['scrollTo']>, void>(({ x = 0, y = 0, animated = true }) =>
    viewport.current?.scrollTo?.({ left: rtlSign * x, top: y, behavior: getScrollBehavior(animated) }),
  );
  useImperativeHandle(
    props.ref,
    () => ({
      getMetrics,
      scrollTo,
      // Asks for the full content length, which lies past the last offset, and relies on the
      // browser to stop: with 1000 of content in a view of 400 it ends at 600.
      scrollToEnd(options) {
        const { width, height } = getMetrics().contentSize;
        scrollTo({ ...options, [axis]: axis === 'x' ? width : height });
      },
    }),
    [axis, getMetrics, scrollTo],
  );

  const snaps = Boolean(pagingEnabled || snapToInterval);
  // Compared by value, so measuring the same lengths again causes no further render.
  const [lengths, setLengths] = useShallowComparedState({ visible: 0, total: 0 });
  const measureForSnapping = () => {
    const length = horizontal ? 'width' : 'height';
    // Lists that don't snap skip the measuring, which would force a style computation at each
    // layout.
    if (!snaps || !viewport.current || !content.current) return;
    // With their fractions, which add up over the pages.
    const lengthOf = (element: Element) => Number.parseFloat(getComputedStyle(element)[length]) || 0;
    setLengths({ visible: lengthOf(viewport.current), total: lengthOf(content.current) });
  };
  // The flag falls first, so scroll events from momentum after the release count as moves but no
  // longer as drags.
  const release = () => {
    isTouched.current = false;
    reports.onRelease();
  };

  return (
    <View
      ref={viewport}
      testID={props.testID}
      data-scroll-indicator={showsIndicator(props)}
      style={[
        viewportStyleOf(props),
        props.scrollEnabled === false ? styles.locked : styles[axis],
        snaps && styles[`${axis}Snapping`],
        (props.bounces === false || props.overScrollMode === 'never') && styles[`${axis}Stiff`],
      ]}
      onLayout={(layout) => {
        measureForSnapping();
        props.onLayout?.(layout);
      }}
      onTouchStart={() => {
        isTouched.current = true;
      }}
      onTouchEnd={release}
      onTouchCancel={release}
      onWheel={({ deltaX, deltaY }) => {
        // The comparison is evaluated before `!==`: a mostly sideways wheel must meet a horizontal
        // list, and any other a vertical one. Equal deltas count as vertical.
        if (Math.abs(deltaX) > Math.abs(deltaY) !== Boolean(horizontal)) return;
        reports.onDrag();
        reports.onRelease();
      }}
      onScroll={() => {
        if (isTouched.current) reports.onDrag();
        reports.onMove();
      }}
    >
      <View
        ref={content}
        style={contentStyleOf(props)}
        onLayout={({ width, height }) => {
          // Measured here as well as on the viewport's layout, because either length can change
          // without the other.
          measureForSnapping();
          props.onContentSizeChange?.(width, height);
        }}
      >
        {props.children}
      </View>
      {snaps && <SnapPoints {...props} interval={snapToInterval || lengths.visible} total={lengths.total} />}
    </View>
  );
}

/** Marks of their own, since the children need not be a page each, nor all be mounted. */
function SnapPoints(props: ZorvanScrollViewProps & { readonly interval: number; readonly total: number }) {
  const { horizontal, interval, total, disableIntervalMomentum, pagingEnabled } = props;
  const lineStart = useRtl() ? 'right' : 'left';
  // With `always`, a strong swipe can't pass over a mark, and so moves one interval at most.
  const scrollSnapStop = disableIntervalMomentum || pagingEnabled ? 'always' : 'normal';
  // One pixel is taken off so that a rounding remainder adds no empty page: 1200.5 at an interval
  // of 400 gives ceil(1199.5 / 400) = 3 marks, at 0, 400 and 800, where the full total would give
  // 4. An interval of 0, as before the first measuring, gives none.
  const count = interval > 0 ? Math.ceil((total - 1) / interval) : 0;
  return Array.from({ length: count }, (_, index) => index).map((page) => (
    <div
      key={page}
      className="scroll-snap-point"
      style={{ top: 0, [horizontal ? lineStart : 'top']: page * interval, scrollSnapStop }}
    />
  ));
}
