import { addDays, isDateBetween, isSameDay, startOfDay } from '../core/dates';
import { formatDate } from './formatDate';

type Moment = Date | number | DateTime;

/** A moment for chains of calendar arithmetic, in local days. No method changes it. */
export class DateTime {
  constructor(private readonly timeMs: number) {}

  valueOf(): number {
    return this.timeMs;
  }

  toDate(): Date {
    return new Date(this.timeMs);
  }

  format(pattern: string): string {
    return formatDate(this.timeMs, pattern);
  }

  add(days: number): DateTime {
    return dateTime(addDays(this.toDate(), days));
  }

  subtract(days: number): DateTime {
    return this.add(-days);
  }

  /** Of its day. */
  startOf(): DateTime {
    return dateTime(startOfDay(this.toDate()));
  }

  /** The last millisecond of its day. */
  endOf(): DateTime {
    return dateTime(this.add(1).startOf().timeMs - 1);
  }

  /** Both ends count. */
  isBetween(start: Moment, end: Moment): boolean {
    return isDateBetween(this.toDate(), dateTime(start).toDate(), dateTime(end).toDate());
  }

  /** On the same day. */
  isSame(other: Moment): boolean {
    return isSameDay(this.toDate(), dateTime(other).toDate());
  }
}

export function dateTime(moment: Moment = Date.now()): DateTime {
  return new DateTime(moment.valueOf());
}
