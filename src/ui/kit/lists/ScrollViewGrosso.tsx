/*
 * Slides content inside a clipped viewport itself instead of leaving the scrolling to the browser.
 * Reveal events from focused elements, the wheel and the imperative handle all end in one
 * `ContentSlider`, which reads the current elements and direction through `getSetting`. Moves come
 * back through `onMove` to `useScrollReports`, which serves the listeners in the props after a
 * delay that is longer while a key is held. Layout changes and renders make the slider fit its
 * content anew.
 */
import { useImperativeHandle, useLayoutEffect, useRef } from 'react';
import { dimensions } from '../../foundation/dimensions';
import { View } from '../../foundation/elements/View';
import { useFunction } from '../../foundation/hooks/useFunction';
import { useLazyValue } from '../../foundation/hooks/useLazyValue';
import { useRtl } from '../../foundation/hooks/useRtl';
import { transparent } from '../../foundation/theme/color';
import { createStyles } from '../../foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../foundation/theme/StylesUpdater';
import { getFocusedElement, REVEAL_EVENT } from '../focus/platformFocus';
import { ScrollAreaContext } from '../focus/scrollAreas';
import { useScrollArea } from '../focus/useScrollArea';
import { nativeActionEmitter } from '../input/nativeActionEmitter';
import { WHEEL_PAUSE_MS } from '../input/wheel';
import type { SliderSetting } from './ContentSlider';
import { ContentSlider } from './ContentSlider';
import type { ZorvanScrollViewProps } from './scrollViewProps';
import { contentStyleOf, showsIndicator, viewportStyleOf } from './scrollViewStyles';
import { useScrollReports } from './useScrollReports';
import { useWheel } from './useWheel';

/** Whoever hears of a move may render, which must not happen in the frame that answers the key, nor for each repeat. */
const getReportDelayMs = () => (nativeActionEmitter.isKeyHeld ? 120 : 32);
const THUMB_THICKNESS = 6;

const stylesUpdater = new StylesUpdater(({ defaultColors }) => {
  // Shared by both thumbs. Without pointer events a click on the thumb reaches whatever lies
  // beneath it.
  const thumb = {
    position: 'absolute',
    borderRadius: dimensions.radius.max,
    backgroundColor: transparent(defaultColors.text, dimensions.opacity.low),
    pointerEvents: 'none',
    willChange: 'transform',
  } as const;
  return createStyles({
    clipped: { overflow: 'hidden' },
    moving: { willChange: 'transform' },
    rowThumb: { ...thumb, start: 0, bottom: 0, height: THUMB_THICKNESS },
    columnThumb: { ...thumb, top: 0, end: 0, width: THUMB_THICKNESS },
  });
});

/** Follows the focus and the wheel by sliding its content. */
export function ScrollViewGrosso(props: ZorvanScrollViewProps) {
  const horizontal = Boolean(props.horizontal);
  const styles = useStyles(stylesUpdater);
  const isRtl = useRtl();
  const viewport = useRef<HTMLElement>(null);
  const content = useRef<HTMLElement>(null);
  const thumb = useRef<HTMLElement>(null);
  // Minus infinity lets the first wheel event through, because the time passed since then is
  // infinite and so never shorter than the pause.
  const lastPageMs = useRef(-Infinity);

  // Reads the refs at each call, so the slider gets the elements mounted at that moment. `reports`
  // is a constant initialised further down, so a call before that line has run would throw; the
  // slider's constructor must therefore not ask for the setting.
  const getSetting = useFunction(
    (): SliderSetting => ({
      viewport: viewport.current,
      content: content.current,
      thumb: thumb.current,
      horizontal,
      isRtl,
      onMove: reports.onMove,
    }),
  );
  const slider = useLazyValue(() => new ContentSlider(getSetting));
  const reports = useScrollReports(props, slider.getMetrics, getReportDelayMs);

  const area = useScrollArea(viewport, horizontal, content);

  useImperativeHandle(props.ref, () => {
    // A held key turns an animated request into a jump, so that repeated calls don't each start a
    // slide.
    const moveTo = (offset: number, animated = true) =>
      void slider.moveTo(offset, animated && !nativeActionEmitter.isKeyHeld);
    return {
      getMetrics: slider.getMetrics,
      // Only the coordinate along the list's own axis counts, and a missing one means 0: `{ y: 100
      // }` sends a horizontal list to its start.
      scrollTo: ({ x = 0, y = 0, animated }) => moveTo(horizontal ? x : y, animated),
      scrollToEnd: (options) => moveTo(Infinity, options?.animated),
    };
  }, [slider, horizontal]);

  // `closest` begins with the target itself, and without a marked ancestor the target serves as
  // its own section. Only pinning uses the section and the snap interval; plain revealing works
  // with the target alone.
  const reveal = useFunction((target: EventTarget | null, isAnimated: boolean) => {
    if (!(target instanceof Element)) return;
    const section = target.closest('[data-scroll-section]') ?? target;
    if (props.fixedFocusBehaviour) slider.pin(section, isAnimated, props.snapToInterval);
    else slider.reveal(target, isAnimated);
  });
  useLayoutEffect(() => {
    const element = viewport.current;
    const onReveal = ({ target }: Event) => reveal(target, !nativeActionEmitter.isKeyHeld);
    // A child may have taken the focus while mounting, before anybody listened.
    const focused = getFocusedElement();
    // `contains(null)` is false, so nothing happens when no element has the focus. The first
    // reveal jumps, as there is no earlier position to slide from.
    if (element?.contains(focused)) reveal(focused, false);
    element?.addEventListener(REVEAL_EVENT, onReveal);
    return () => element?.removeEventListener(REVEAL_EVENT, onReveal);
  }, [reveal]);
  // Children can change places without a change of the content's size.
  useLayoutEffect(() => {
    // This effect has no dependency list and so runs after each render. Forget first: keeping the
    // focus in sight must not rest on sizes from before the change.
    slider.forgetSizes();
    slider.keepFocusInSight();
  });

  useWheel(viewport, ({ x, y, isNotch }) => {
    const distance = horizontal ? x : y;
    if (props.scrollEnabled === false || distance === 0) return false;
    const { offset, visible } = slider.getExtent();
    // A snap interval wins over paging; 0 means free scrolling by the wheel's own distance.
    const page = props.snapToInterval || (props.pagingEnabled ? visible : 0);
    // Answers true although nothing moves, so that the rest of one wheel gesture counts as used
    // and doesn't turn further pages.
    if (page && performance.now() - lastPageMs.current < WHEEL_PAUSE_MS) return true;
    // Counts from the nearest page: with pages of 300 and an offset of 620, any positive distance
    // gives (2 + 1) * 300 = 900 and any negative one 300. Without pages, a distance of 40 gives
    // 660.
    const goal = page ? (Math.round(offset / page) + Math.sign(distance)) * page : offset + distance;
    if (!slider.moveTo(goal, isNotch || page > 0)) return false;
    lastPageMs.current = performance.now();
    // A wheel has no finger to lift, so each move is reported as a whole drag, begun and released
    // at once.
    reports.onDrag();
    reports.onRelease();
    return true;
  });

  return (
    <View
      ref={viewport}
      testID={props.testID}
      style={[viewportStyleOf(props), styles.clipped]}
      onScroll={() => slider.undoNativeScroll()}
      onLayout={(layout) => {
        slider.refit();
        props.onLayout?.(layout);
      }}
    >
      <View
        ref={content}
        // The focus engine then doesn't take its changes of style for a reason to measure the leaves again.
        data-slides
        style={[contentStyleOf(props), styles.moving]}
        onLayout={({ width, height }) => {
          slider.refit();
          props.onContentSizeChange?.(width, height);
        }}
      >
        <ScrollAreaContext value={area}>{props.children}</ScrollAreaContext>
      </View>
      {showsIndicator(props) && (
        <View ref={thumb} data-slides style={horizontal ? styles.rowThumb : styles.columnThumb} />
      )}
    </View>
  );
}
