import { useEffect } from 'react';
import { DAY_MS, HOUR_MS, MINUTE_MS } from '../../../core/time';
import { startTimer } from '../../../core/timers';
import { formatTimeLeft } from '../../../i18n/wording/durations';
import { useForceUpdate } from './useForceUpdate';

/** The label of the time left; renders again when it is due to change. The caller computes `leftMs` at each render. */
export function useTimeLeft(leftMs: number): string {
  const { forceUpdate } = useForceUpdate();
  useEffect(() => (leftMs > 0 ? startTimer(getRefreshDelayMs(leftMs), forceUpdate) : undefined));
  return formatTimeLeft(leftMs);
}

export function getRefreshDelayMs(leftMs: number): number {
  // Days and hours are rounded to the nearest, so their label changes at the half; at exactly the half, just after it.
  for (const unitMs of [DAY_MS, HOUR_MS]) {
    if (leftMs >= 1.5 * unitMs) return (leftMs + unitMs / 2) % unitMs || 1;
    if (leftMs > unitMs) return leftMs % unitMs;
  }
  return leftMs % MINUTE_MS || MINUTE_MS;
}
