import type { RefObject } from 'react';
import { useEffect } from 'react';
import { HOUR_MS, MINUTE_MS } from '../../core/time';
import { useIsScreenFocused } from '../../ui/foundation/navigation/useIsScreenFocused';
import type { GuideGridHandle } from './grid/guideGridProps';

const AWAY_MS = HOUR_MS;
const INPUTS = ['keydown', 'pointerdown', 'pointermove', 'wheel'] as const;

/** Whoever left the guide open in the evening finds it at the present time in the morning. */
export function useReturnToNow(grid: RefObject<GuideGridHandle | null>): void {
  const { isScreenFocused } = useIsScreenFocused();
  useEffect(() => {
    if (!isScreenFocused) return;
    let lastInputMs = Date.now();
    const returnIfAway = () => {
      if (Date.now() - lastInputMs < AWAY_MS) return;
      lastInputMs = Date.now();
      grid.current?.scrollToNow();
    };
    const onInput = () => {
      // A device that has slept may be touched before its timers run again.
      returnIfAway();
      lastInputMs = Date.now();
    };
    const clock = setInterval(returnIfAway, MINUTE_MS);
    for (const name of INPUTS) addEventListener(name, onInput, { capture: true, passive: true });
    return () => {
      clearInterval(clock);
      for (const name of INPUTS) removeEventListener(name, onInput, { capture: true });
    };
  }, [grid, isScreenFocused]);
}
