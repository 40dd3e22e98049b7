import { useEffect, useState } from 'react';
import { broadcastNowMs } from '../../../core/serverClock';
import { Timer } from '../../../core/Timer';
import { SECOND_MS } from '../../../core/time';
import { getTime } from '../../../i18n/wording/days';
import { useTimeFormat } from './useDateFormat';

/** Stops the clock. */
export const invalidInterval = -1;

export function useNowDate(intervalSeconds = 30): Date {
  const [now, setNow] = useState(() => new Date(broadcastNowMs()));
  useEffect(() => {
    if (intervalSeconds === invalidInterval) return;
    const tick = () => setNow(new Date(broadcastNowMs()));
    const timer = new Timer(true);
    tick();
    timer.start(tick, intervalSeconds * SECOND_MS);
    return () => timer.stop();
  }, [intervalSeconds]);
  return now;
}

/** The time of day as the viewer's profile wants it. */
export function useCurrentTime(intervalSeconds?: number): string {
  return getTime(useNowDate(intervalSeconds), useTimeFormat());
}
