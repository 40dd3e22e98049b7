import { DAY_MS, HOUR_MS, MINUTE_MS } from '../../../core/time';

export function getRefreshDelayMs(leftMs: number): number {
  // Days and hours are rounded to the nearest, so their label changes at the half; at exactly the half, just after it.
  for (const unitMs of [DAY_MS, HOUR_MS]) {
    if (leftMs >= 1.5 * unitMs) return (leftMs + unitMs / 2) % unitMs || 1;
    if (leftMs > unitMs) return leftMs % unitMs;
  }
  return leftMs % MINUTE_MS || MINUTE_MS;
}
