import { startOfHalfHour } from '../../../core/dates';
import { broadcastNowMs } from '../../../core/serverClock';
import { MINUTE_MS } from '../../../core/time';
import type { Size } from '../../../model/pictures/Picture';
import { Direction } from '../../../ui/kit/input/nativeActions';
import type { GuideSlot } from '../data/ChannelProgrammes';
import type { GuideRange } from '../data/GuideProgrammes';
import { epgItemHeight, pointsPerMillisecond } from './gridDimensions';

const HALF_HOUR_MS = 30 * MINUTE_MS;

/** As much of the past is in sight beside the present: just after the half hour, what is on would else be a sliver. */
export const LEAD_MS = 15 * MINUTE_MS;

/** The rows of a guide, by index. */
export interface GuideRows {
  readonly channels: readonly unknown[];
  findSlot(row: number, timeMs: number): GuideSlot | undefined;
}

export interface GuideBounds {
  readonly firstMs: number;
  /** Not included. */
  readonly lastMs: number;
}

const clamp = (value: number, least: number, most: number) => Math.max(least, Math.min(value, most));

const floorToHalfHour = (timeMs: number) => startOfHalfHour(new Date(timeMs)).getTime();
const ceilToHalfHour = (timeMs: number) => floorToHalfHour(timeMs + HALF_HOUR_MS - 1);

/** What is focused in a guide and which part of it is in sight, all from indexes and times. */
export class GuideFocus {
  row = 0;
  /** What the viewer looks at. Going to another row keeps it. */
  timeMs = broadcastNowMs();
  /** The upper left corner of what is in sight. */
  startMs = floorToHalfHour(broadcastNowMs() - LEAD_MS);
  top = 0;
  private firstMs = -Infinity;
  private lastMs = Infinity;
  private size: Size = { width: 0, height: 0 };

  constructor(private readonly rows: GuideRows) {}

  setBounds({ firstMs, lastMs }: GuideBounds): void {
    this.firstMs = firstMs;
    this.lastMs = lastMs;
  }

  setSize(size: Size): void {
    this.size = size;
    this.focusRow(this.row);
    this.scrollTo(this.startMs, this.top);
  }

  get slot(): GuideSlot | undefined {
    return this.rows.findSlot(this.row, this.timeMs);
  }

  get spanMs(): number {
    return this.size.width / pointsPerMillisecond;
  }

  get endMs(): number {
    return this.startMs + this.spanMs;
  }

  /** With the rows that are only partly in sight. */
  get inSight(): GuideRange {
    return {
      fromRow: Math.floor(this.top / epgItemHeight),
      toRow: Math.min(this.rows.channels.length, Math.ceil((this.top + this.size.height) / epgItemHeight)),
      fromMs: this.startMs,
      toMs: this.endMs,
    };
  }

  /** Answers false at the end of the guide. */
  move(direction: Direction): boolean {
    if (direction === Direction.Left || direction === Direction.Right) {
      return this.moveInTime(direction === Direction.Right ? 1 : -1);
    }
    const row = this.row + (direction === Direction.Down ? 1 : -1);
    if (row < 0 || row >= this.rows.channels.length) return false;
    this.focusRow(row);
    return true;
  }

  focusRow(row: number): void {
    this.row = clamp(row, 0, Math.max(0, this.rows.channels.length - 1));
    // One more row stays in sight on each side, to tell that the guide goes on.
    const lowest = (this.row + 2 - this.pageRows) * epgItemHeight;
    const highest = (this.row - 1) * epgItemHeight;
    const topRow = Math.ceil(clamp(this.top, lowest, highest) / epgItemHeight);
    this.scrollTo(this.startMs, topRow * epgItemHeight);
  }

  /**
   * Brings the half hour of a moment to the start of what is in sight, with at least that much before the moment.
   * Answers false outside the guide.
   */
  focusTime(timeMs: number, leadMs = 0): boolean {
    if (timeMs < this.firstMs || timeMs >= this.lastMs) return false;
    this.timeMs = timeMs;
    this.scrollTo(floorToHalfHour(timeMs - leadMs), this.top);
    return true;
  }

  /** Focuses what is there, and moves nothing. */
  point(row: number, timeMs: number): void {
    this.row = row;
    this.timeMs = timeMs;
  }

  pageInTime(pages: number): void {
    const { startMs } = this;
    this.scrollTo(floorToHalfHour(startMs + pages * this.pageMs), this.top);
    this.timeMs += this.startMs - startMs;
    this.stayInSight();
  }

  pageRowsBy(pages: number): void {
    this.focusRow(this.row + pages * this.pageRows);
  }

  /** After the guide has been moved under the focus. */
  stayInSight(): void {
    const first = Math.ceil(this.top / epgItemHeight);
    this.row = clamp(this.row, first, Math.min(first + this.pageRows, this.rows.channels.length) - 1);
    this.timeMs = clamp(this.timeMs, this.startMs, this.endMs - 1);
  }

  /** To anywhere in the guide. */
  scrollTo(startMs: number, top: number): void {
    const rowsHeight = this.rows.channels.length * epgItemHeight;
    this.startMs = clamp(startMs, this.firstMs, Math.max(this.firstMs, this.lastMs - this.spanMs));
    this.top = clamp(top, 0, Math.max(0, rowsHeight - this.pageRows * epgItemHeight));
  }

  private get pageRows(): number {
    return Math.max(1, Math.floor(this.size.height / epgItemHeight));
  }

  /** A page keeps the last half hour in sight, by which the viewer finds the way. */
  private get pageMs(): number {
    return Math.max(HALF_HOUR_MS, floorToHalfHour(this.endMs) - HALF_HOUR_MS - this.startMs);
  }

  private moveInTime(step: 1 | -1): boolean {
    const { slot, startMs, endMs, pageMs } = this;
    if (!slot) return false;
    const hiddenMs = step > 0 ? slot.endMs - endMs : startMs - slot.startMs;
    if (hiddenMs > pageMs) {
      this.scrollTo(floorToHalfHour(startMs + step * pageMs), this.top);
      this.stayInSight();
      return this.startMs !== startMs;
    }
    const nextMs = step > 0 ? slot.endMs : slot.startMs - 1;
    if (nextMs < this.firstMs || nextMs >= this.lastMs) return false;
    const next = this.rows.findSlot(this.row, nextMs);
    if (!next) return false;
    this.revealSlot(next, step);
    this.timeMs = this.findTimeIn(next);
    return true;
  }

  /** Whole, with half an hour after it. Of one that is too long, the end by which it was entered. */
  private revealSlot(slot: GuideSlot, step: 1 | -1): void {
    const latestMs = floorToHalfHour(slot.startMs);
    const earliestMs = ceilToHalfHour(slot.endMs + HALF_HOUR_MS - this.spanMs);
    if (earliestMs <= latestMs) this.scrollTo(clamp(this.startMs, earliestMs, latestMs), this.top);
    else this.scrollTo(step > 0 ? latestMs : earliestMs, this.top);
  }

  /** The present, where the programme is on: from there, up and down lead to what else is on. */
  private findTimeIn(slot: GuideSlot): number {
    const nowMs = broadcastNowMs();
    const fromMs = Math.max(slot.startMs, this.startMs);
    return fromMs <= nowMs && nowMs < Math.min(slot.endMs, this.endMs) ? nowMs : fromMs;
  }
}
