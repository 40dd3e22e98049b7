import type { RefObject } from 'react';
import { useEffect } from 'react';
import { normalizeScrollEvent } from '../../foundation/hooks/normalizeScrollEvent';
import { useFunction } from '../../foundation/hooks/useFunction';
import { useRtlSign } from '../../foundation/hooks/useRtl';
import { readWheel } from '../input/wheel';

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
    const { isSideways, distance } = readWheel({ ...normalizeScrollEvent(event), shiftKey: event.shiftKey }, rtlSign);
    const [x, y] = isSideways ? [distance, 0] : [0, distance];
    if (onTurn({ x, y, isNotch: Math.abs(distance) >= LEAST_NOTCH })) event.preventDefault();
  });
  // React's own wheel listeners are passive, and could not keep the page from scrolling too.
  useEffect(() => {
    const element = view.current;
    element?.addEventListener('wheel', onWheel, { passive: false });
    return () => element?.removeEventListener('wheel', onWheel);
  }, [view, onWheel]);
}
