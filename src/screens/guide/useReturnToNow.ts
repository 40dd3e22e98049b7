import type { RefObject } from 'react';
import { useEffect, useRef } from 'react';
import { HOUR_MS, SECOND_MS } from '../../core/time';
import { useIsScreenFocused } from '../../ui/foundation/navigation/useIsScreenFocused';
import type { GuideGridHandle } from './grid/guideGridProps';

const AWAY_MS = HOUR_MS;
/** Longer than a film that was opened from the guide, after which the viewer looks for the next one there. */
const AWAY_ABOVE_MS = 4 * HOUR_MS;
const INPUTS = ['keydown', 'pointerdown', 'pointermove', 'wheel'] as const;

/** Whoever left the guide open in the evening, or a screen above it, finds it at the present time in the morning. */
export function useReturnToNow(grid: RefObject<GuideGridHandle | null>): void {
  const { isScreenFocused } = useIsScreenFocused();
  const lastInputMs = useRef(Infinity);
  useEffect(() => {
    if (!isScreenFocused) return;
    const returnAfter = (awayMs: number) => {
      if (Date.now() - lastInputMs.current < awayMs) return;
      lastInputMs.current = Date.now();
      grid.current?.scrollToNow();
    };
    const noteInput = () => {
      // A press that comes before the return is meant for what the viewer still sees, and must not put it off.
      if (Date.now() - lastInputMs.current < AWAY_MS) lastInputMs.current = Date.now();
    };
    returnAfter(AWAY_ABOVE_MS);
    lastInputMs.current = Date.now();
    // So often for a device that has slept.
    const clock = setInterval(() => returnAfter(AWAY_MS), SECOND_MS);
    for (const name of INPUTS) addEventListener(name, noteInput, { capture: true, passive: true });
    return () => {
      clearInterval(clock);
      for (const name of INPUTS) removeEventListener(name, noteInput, { capture: true });
    };
  }, [grid, isScreenFocused]);
}
