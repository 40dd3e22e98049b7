import type { MouseEvent, TouchEvent } from 'react';

/** A finger that taps moves a little too. */
const SLOP = 15;

/**
 * A browser clicks what lies under a finger when that leaves. A sheet may still be sliding in, and would have another
 * button there by then, or none. With these, the button that the finger has come down on is pressed.
 */
export function createTapHandlers() {
  let touched: { readonly button: HTMLElement | null; readonly x: number; readonly y: number } | undefined;
  return {
    onTouchStart({ target, changedTouches }: TouchEvent) {
      const finger = changedTouches[0];
      const button = target instanceof Element ? target.closest('button') : null;
      touched = finger && { button, x: finger.clientX, y: finger.clientY };
    },
    onClickCapture(event: MouseEvent) {
      const { button, x = 0, y = 0 } = touched ?? {};
      touched = undefined;
      // A key or a mouse may press something else after a touch that was no tap.
      if (!button?.isConnected || Math.hypot(event.clientX - x, event.clientY - y) > SLOP) return;
      if (event.target instanceof Node && button.contains(event.target)) return;
      event.stopPropagation();
      button.click();
    },
  };
}
