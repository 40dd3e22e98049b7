/*
 * Fixes the end time at the start, and each tick derives the count from the time left and sets the
 * single timer for the next.
 */
import { useState } from 'react';
import { steadyNowMs } from '../../../core/steadyClock';
import { SECOND_MS } from '../../../core/time';
import { useFunction } from './useFunction';
import { useTimer } from './useTimer';

/** Counts whole seconds down to 0. It follows the clock: a late tick skips numbers instead of ending late. */
export function useCountdown({ onFinish }: { readonly onFinish?: () => void } = {}) {
  const [count, setCount] = useState(0);
  const [counting, setCounting] = useState(false);
  const { setTimer, clearTimer } = useTimer();

  const stopCounting = useFunction(() => {
    clearTimer();
    setCounting(false);
  });
  const tick = useFunction((endMs: number): void => {
    const leftMs = endMs - steadyNowMs();
    const seconds = Math.max(0, Math.round(leftMs / SECOND_MS));
    setCount(seconds);
    if (seconds > 0) {
      setCounting(true);
      // Waits until exactly one second less is left: with 53,700 ms left the count is 54, and the
      // next tick follows after 700 ms.
      setTimer(() => tick(endMs), leftMs - (seconds - 1) * SECOND_MS);
    } else {
      // Stopping comes first, so that a countdown restarted within `onFinish` keeps its timer.
      stopCounting();
      onFinish?.();
    }
  });
  const startCounting = useFunction((seconds: number) => tick(steadyNowMs() + seconds * SECOND_MS));
  return { count, counting, startCounting, stopCounting };
}
