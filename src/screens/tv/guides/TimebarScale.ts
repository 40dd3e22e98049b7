import { addDays, startOfDay } from '../../../core/dates';
import { broadcastNowMs } from '../../../core/serverClock';
import { HOUR_MS, MINUTE_MS, MINUTES_IN_HOUR } from '../../../core/time';

/** Of one hour. */
export const tileWidth = 70;

const EPSILON = 1e-6;

/** Between the times of a guide and the offsets of its time bar, in whole minutes and points. */
export class TimebarScale {
  readonly beginMs: number;
  readonly endMs: number;

  /** The local midnights of the guide's days. */
  constructor(dates: readonly Date[]) {
    const [first = new Date(broadcastNowMs())] = dates;
    this.beginMs = first.getTime();
    this.endMs = startOfDay(addDays(dates[dates.length - 1] ?? first, 1)).getTime();
  }

  /** From the first midnight on, hour by hour: a day on which the clocks change has 23 or 25. */
  getHourMarks(): readonly number[] {
    const count = Math.ceil((this.endMs - this.beginMs) / HOUR_MS);
    return Array.from({ length: count }, (_, hour) => this.beginMs + hour * HOUR_MS);
  }

  toOffset(timeMs: number): number {
    const minutes = Math.ceil((timeMs - this.beginMs) / MINUTE_MS - EPSILON);
    return Math.floor((minutes / MINUTES_IN_HOUR) * tileWidth + EPSILON);
  }

  /** Rounded up, so that the offset of a minute answers that minute. */
  toTime(offset: number): number {
    return this.beginMs + Math.ceil((offset / tileWidth) * MINUTES_IN_HOUR - EPSILON) * MINUTE_MS;
  }

  isInRange(timeMs: number): boolean {
    return this.beginMs <= timeMs && timeMs < this.endMs;
  }
}
