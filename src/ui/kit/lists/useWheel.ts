import type { RefObject } from 'react';
import { useEffect } from 'react';
import { useFunction } from '../../foundation/hooks/useFunction';
import { useRtlSign } from '../../foundation/hooks/useRtl';
import { normalizeScrollEvent } from '../../foundation/hooks/useScrollHandler';

/** Distances as read: `x` grows towards the end of the line. Only the stronger direction of a swipe has one. */
export interface WheelTurn {
  readonly x: number;
  readonly y: number;
  /** A wheel's click wants a slide. A touchpad sends many small distances, which are smooth as they come. */
  readonly isNotch: boolean;
}

const LEAST_NOTCH = 50;

/** `onTurn` answers whether it has used the turn; if not, that is left to the views around. */
export function useWheel(view: RefObject<HTMLElement | null>, onTurn: (turn: WheelTurn) => boolean): void {
  const rtlSign = useRtlSign();
  const onWheel = useFunction((event: WheelEvent) => {
    if (event.defaultPrevented || event.ctrlKey) return;
    const { deltaX, deltaY } = normalizeScrollEvent(event);
    const isSideways = event.shiftKey || Math.abs(deltaX) > Math.abs(deltaY);
    const x = isSideways ? deltaX * rtlSign || deltaY : 0;
    const y = isSideways ? 0 : deltaY;
    if (onTurn({ x, y, isNotch: Math.abs(x + y) >= LEAST_NOTCH })) event.preventDefault();
  });
  // React's own wheel listeners are passive, and could not keep the page from scrolling too.
  useEffect(() => {
    const element = view.current;
    element?.addEventListener('wheel', onWheel, { passive: false });
    return () => element?.removeEventListener('wheel', onWheel);
  }, [view, onWheel]);
}
