import { createContext, startTransition, useContext, useEffect, useState } from 'react';
import { broadcastNowMs } from '../../core/serverClock';
import { SECOND_MS } from '../../core/time';
import { startTimer } from '../../core/timers';
import { useIsScreenFocused } from '../../ui/foundation/navigation/useIsScreenFocused';

const TICK_MS = 30 * SECOND_MS;
/** A programme still counts as on at the very moment of its end. */
const LATE_MS = 50;

/** One beat for a whole screen, so that clock, progress bars and programmes move on in one render. */
export const NowContext = createContext(0);

/** Renders anew at each beat. */
export function useNowMs(): number {
  return useContext(NowContext);
}

/** The value for `NowContext`: beats at each full and half minute, and rests while the screen is covered. */
export function useBeat(): number {
  const [nowMs, setNowMs] = useState(broadcastNowMs);
  const { isScreenFocused } = useIsScreenFocused();
  useEffect(() => {
    if (!isScreenFocused) return;
    // As a transition, which a key can interrupt.
    const beat = () => startTransition(() => setNowMs(broadcastNowMs()));
    const nextBeatMs = nowMs - (nowMs % TICK_MS) + TICK_MS + LATE_MS;
    // Never longer than a beat: a television sets its clock some time after it has started, also backwards.
    return startTimer(Math.min(nextBeatMs - broadcastNowMs(), TICK_MS + LATE_MS), beat);
  }, [nowMs, isScreenFocused]);
  return nowMs;
}
