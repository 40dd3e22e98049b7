import { DAY_MS, HOUR_MS } from '../../../core/time';
import type { Timespan } from '../../../services/epg/timespans';
import { pointsPerMillisecond } from './gridDimensions';

/** What is further away is cut off: no layer of the browser may grow with the guide. */
const REACH_MS = 3 * DAY_MS;
const STRAY_MS = DAY_MS - 6 * HOUR_MS;

/** Between times and the positions within the layers, which begin at a moment near to what is shown. */
export class TimeScale {
  originMs = 0;

  constructor(readonly isRtl: boolean) {}

  /** The side from which positions count. */
  get side(): 'left' | 'right' {
    return this.isRtl ? 'right' : 'left';
  }

  /** Answers whether everything that has been placed must be placed anew. */
  follow(startMs: number): boolean {
    if (Math.abs(startMs - this.originMs) <= STRAY_MS) return false;
    this.originMs = startMs;
    return true;
  }

  toX(timeMs: number): number {
    const distanceMs = Math.max(-REACH_MS, Math.min(timeMs - this.originMs, REACH_MS));
    return Math.round(distanceMs * pointsPerMillisecond);
  }

  /** In whole points, so that neighbours neither overlap nor leave a line between them. */
  place({ startMs, endMs }: Timespan): { readonly x: number; readonly width: number } {
    const x = this.toX(startMs);
    return { x, width: this.toX(endMs) - x };
  }
}
