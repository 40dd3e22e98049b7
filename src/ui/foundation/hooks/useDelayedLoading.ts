import { useState } from 'react';
import { useFunction } from './useFunction';
import { useTimer } from './useTimer';

/** `loading` turns true only for work that outlasts the delay: a sign of waiting that flashes up is worse than none. */
export function useDelayedLoading(delayMs: number) {
  const [loading, setLoading] = useState(false);
  const { setTimer, clearTimer } = useTimer();
  const startLoading = useFunction(() => {
    clearTimer();
    if (delayMs > 0) setTimer(() => setLoading(true), delayMs);
    else setLoading(true);
  });
  const stopLoading = useFunction(() => {
    clearTimer();
    setLoading(false);
  });
  return { loading, startLoading, stopLoading };
}
