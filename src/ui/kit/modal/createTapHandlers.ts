import type { MouseEvent, TouchEvent } from 'react';
import { isTouchPressEvent } from '../focus/pointer';

/** A finger that taps moves a little too. */
const SLOP = 15;

interface Touch {
  readonly button: HTMLElement | null;
  /** The first of all, by which to see whether they are still on their way. */
  readonly landmark: Element | null;
  readonly top: number | undefined;
  readonly x: number;
  readonly y: number;
}

const topOf = (element: Element | null) => element?.getBoundingClientRect().top;

function refuse(event: MouseEvent): void {
  event.stopPropagation();
  event.preventDefault();
}

/**
 * A browser clicks what lies under a finger when that leaves. A sheet may still be sliding in, and would have another
 * button there by then, or none. With these, the button that the finger has come down on is pressed. Where there was
 * none, as under the second tap of a hasty viewer, nothing is.
 */
export function createTapHandlers() {
  let touched: Touch | undefined;
  return {
    onTouchStartCapture({ target, currentTarget, changedTouches }: TouchEvent) {
      const finger = changedTouches[0];
      const button = target instanceof Element ? target.closest('button') : null;
      const landmark = currentTarget.querySelector('button');
      touched = finger && { button, landmark, top: topOf(landmark), x: finger.clientX, y: finger.clientY };
    },
    onClickCapture(event: MouseEvent) {
      if (!touched) {
        // The finger has come down before all this was there.
        if (isTouchPressEvent(event.nativeEvent)) refuse(event);
        return;
      }
      const { button, landmark, top, x, y } = touched;
      touched = undefined;
      // A key or a mouse may press something else after a touch that was no tap.
      if (Math.hypot(event.clientX - x, event.clientY - y) > SLOP) return;
      const isMeant = button
        ? !button.isConnected || (event.target instanceof Node && button.contains(event.target))
        : topOf(landmark) === top;
      if (isMeant) return;
      refuse(event);
      button?.click();
    },
  };
}
