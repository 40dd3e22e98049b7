import { useEffect, useState } from 'react';
import { startTimer } from '../../core/timers';

/** True once the condition has held for a while: a sign of waiting that only flashes up is worse than none. */
export function useLasting(condition: boolean, delayMs: number): boolean {
  const [hasLasted, setHasLasted] = useState(false);
  useEffect(() => {
    if (!condition) return;
    const cancel = startTimer(delayMs, () => setHasLasted(true));
    return () => {
      cancel();
      setHasLasted(false);
    };
  }, [condition, delayMs]);
  return condition && hasLasted;
}
