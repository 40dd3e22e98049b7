/*
 * Translates pointer and wheel events on one view into calls of a pan gesture. An effect attaches
 * the listeners and attaches them anew when the gesture or the horizontal sign changes. A drag
 * goes through press, move and release in that order, and the answer of release decides whether
 * the click that follows reaches the content.
 */
import type { ReactNode } from 'react';
import { useEffect, useRef } from 'react';
import type { StyleProp } from '../../foundation/elements/style';
import type { ViewProps } from '../../foundation/elements/View';
import { View } from '../../foundation/elements/View';
import { useRtlSign } from '../../foundation/hooks/useRtl';
import { createStyles } from '../../foundation/theme/createStyles';
import type { PanGesture } from './PanGesture';
import { useWheel } from './useWheel';

interface Props extends Pick<ViewProps, 'testID' | 'onLayout'> {
  readonly gesture: PanGesture;
  /** The content starts at the left in every language. */
  readonly ignoreRtl?: boolean;
  readonly style?: StyleProp;
  readonly children?: ReactNode;
}

// The browser keeps the axis that the gesture doesn't want.
const styles = createStyles({
  x: { touchAction: 'pan-y' },
  y: { touchAction: 'pan-x' },
  both: { touchAction: 'none' },
});

/** A view in which finger, mouse and wheel work a pan gesture. A drag is no click for anything inside. */
export function GestureDetector({ gesture, ignoreRtl, style, ...props }: Props) {
  const view = useRef<HTMLElement>(null);
  const rtlSign = useRtlSign();
  const sign = ignoreRtl ? 1 : rtlSign;
  // The two signs cancel out unless a right-to-left layout is ignored: then -1 * 1 reverses x,
  // while otherwise the product is 1.
  useWheel(view, ({ x, y }) => gesture.scrollBy({ x: x * rtlSign * sign, y }));
  useEffect(() => (view.current ? feed(gesture, view.current, sign) : undefined), [gesture, sign]);
  return <View {...props} ref={view} style={[styles[gesture.axis ?? 'both'], style]} />;
}

function feed(gesture: PanGesture, element: HTMLElement, sign: number): () => void {
  let scale = 1;
  let swallowsClick = false;
  const pointOf = ({ clientX, clientY, timeStamp }: PointerEvent) => ({
    x: (sign * clientX) / scale,
    y: clientY / scale,
    timeMs: timeStamp,
  });

  const onDown = (event: PointerEvent) => {
    if (!event.isPrimary || event.button !== 0) return;
    // Pointer coordinates are in screen pixels, while the gesture works in the element's own: a
    // width of 1920 drawn as 960 gives 0.5, so 50 pixels count as 100. An element without size
    // would give NaN, and falls back to 1.
    scale = element.getBoundingClientRect().width / element.offsetWidth || 1;
    // A drag may end without a click, which would leave the flag set and swallow the click of the
    // next press.
    swallowsClick = false;
    gesture.press(pointOf(event));
  };
  const onMove = (event: PointerEvent) => {
    // Captured here, the drag survives the unmounting of the tile that it began on.
    if (event.isPrimary && gesture.move(pointOf(event))) element.setPointerCapture(event.pointerId);
  };
  const onUp = (event: PointerEvent) => {
    if (event.isPrimary) swallowsClick = gesture.release(event.timeStamp);
  };
  const onClick = (event: Event) => {
    // The click comes after `pointerup`, and the listener runs in the capture phase, so it is
    // stopped before anything inside hears it.
    if (swallowsClick) event.stopPropagation();
    swallowsClick = false;
  };

  const listen = (method: 'addEventListener' | 'removeEventListener') => {
    element[method]('pointerdown', onDown as EventListener);
    element[method]('click', onClick, true);
    // Moves and releases are heard on the window, because the pointer may leave the element before
    // the gesture takes hold and captures it.
    window[method]('pointermove', onMove as EventListener);
    window[method]('pointerup', onUp as EventListener);
    window[method]('pointercancel', onUp as EventListener);
  };
  listen('addEventListener');
  return () => {
    listen('removeEventListener');
    // Ends a press still under way, whose `pointerup` these listeners will no longer hear.
    gesture.release(Infinity);
  };
}
