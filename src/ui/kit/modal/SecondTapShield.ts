import type { TouchEvent } from 'react';
import { startTimer } from '../../../core/timers';

/** From the first touch of a double tap until the second has ended. */
const DOUBLE_TAP_MS = 500;

/** A finger doesn't come down twice on the same point. */
const REACH = 30;

/**
 * The second tap of a double tap is meant for what has closed a popup, and would press whatever lies beneath: in the
 * guide it left for the channel whose programme was there.
 */
export class SecondTapShield {
  private touch?: { readonly x: number; readonly y: number; readonly atMs: number };

  readonly onTouchStart = ({ changedTouches }: TouchEvent): void => {
    const finger = changedTouches[0];
    this.touch = finger && { x: finger.clientX, y: finger.clientY, atMs: Date.now() };
  };

  /** For the moment at which the popup goes. It covers no more than the place of the tap, and is soon gone. */
  readonly cover = (): void => {
    const { x, y, atMs } = this.touch ?? { x: 0, y: 0, atMs: 0 };
    const leftMs = atMs + DOUBLE_TAP_MS - Date.now();
    if (leftMs <= 0) return;
    const shield = document.body.appendChild(document.createElement('div'));
    const size = `${2 * REACH}px`;
    Object.assign(shield.style, {
      position: 'fixed',
      left: `${x - REACH}px`,
      top: `${y - REACH}px`,
      width: size,
      height: size,
      // Without it, two taps may enlarge the page.
      touchAction: 'manipulation',
    });
    startTimer(leftMs, () => shield.remove());
  };
}
