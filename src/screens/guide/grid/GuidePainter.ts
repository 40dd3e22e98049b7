import { startOfHalfHour } from '../../../core/dates';
import { MINUTE_MS } from '../../../core/time';
import type { EventObject } from '../../../model/media/EventObject';
import { Slides } from '../../../ui/foundation/animation/Slides';
import { getShownName } from '../../browse/info/mediaInfo';
import type { GuideSlot } from '../data/ChannelProgrammes';
import type { GuideProgrammes, GuideRange, RowRange } from '../data/GuideProgrammes';
import { CellStrip } from './CellStrip';
import { ChannelCell } from './ChannelCell';
import type { GuideFocus } from './GuideFocus';
import { epgItemHeight } from './gridDimensions';
import { TimeScale } from './TimeScale';

const HALF_HOUR_MS = 30 * MINUTE_MS;
/** Beyond what is in sight, for a slide to pass. */
const SPARE_MS = 2 * HALF_HOUR_MS;
const SPARE_ROWS = 1;

/** What moves, each in one piece. */
export interface GuideLayers {
  readonly programmes: HTMLElement;
  readonly channels: HTMLElement;
  readonly times: HTMLElement;
  readonly now: HTMLElement;
}

export interface GuidePainterOptions {
  readonly isRtl: boolean;
  readonly currentChannelId?: string;
  getMarks(event: EventObject): Node[];
  formatTime(date: Date): string;
}

interface PaintedRow {
  readonly strip: CellStrip;
  readonly channel: ChannelCell;
  row: number;
}

/** Draws a part of the guide in plain elements. React renders none of them, and nothing is measured. */
export class GuidePainter {
  private readonly scale: TimeScale;
  private readonly slides = new Slides();
  private readonly rows = new Map<number, PaintedRow>();
  private readonly spareRows: PaintedRow[] = [];
  private readonly times: CellStrip;
  private marked?: HTMLElement;
  private nowMs = Date.now();
  private painted = { startMs: 0, top: 0 };

  constructor(
    private readonly layers: GuideLayers,
    private readonly programmes: GuideProgrammes,
    private readonly options: GuidePainterOptions,
  ) {
    this.scale = new TimeScale(options.isRtl);
    this.times = new CellStrip(this.scale, (slot) => this.describeTime(slot));
    layers.times.append(this.times.element);
  }

  /** `stale` are rows whose programmes or marks have changed. */
  paint(focus: GuideFocus, { isAnimated = false, stale }: { isAnimated?: boolean; stale?: RowRange } = {}): void {
    const isMoved = this.scale.follow(focus.startMs);
    if (isMoved) this.clear();
    const range = widen(focus.inSight, this.programmes.channels.length);
    this.coverRows(range);
    for (const [row, { strip, channel }] of this.rows) {
      const isStale = stale && stale.fromRow <= row && row < stale.toRow;
      const record = this.programmes.channels[row];
      if (record) channel.show(record, record.id === this.options.currentChannelId);
      strip.show(this.programmes.getSlots(row, range.fromMs, range.toMs), focus.startMs, isStale);
    }
    this.times.show(getHalfHours(range), 0, Boolean(stale));

    const x = this.scale.toX(focus.startMs) * (this.options.isRtl ? 1 : -1);
    const slides = isAnimated && !isMoved && this.isNear(focus);
    this.painted = { startMs: focus.startMs, top: focus.top };
    this.slides.shift(this.layers.programmes, x, -focus.top, slides);
    this.slides.shift(this.layers.times, x, 0, slides);
    this.slides.shift(this.layers.channels, 0, -focus.top, slides);
    this.slides.endArrived();
    this.placeNow();
  }

  mark(focus: GuideFocus, hasFocus: boolean): void {
    const { slot } = focus;
    const cell = hasFocus && slot ? this.rows.get(focus.row)?.strip.findCell(slot) : undefined;
    if (cell === this.marked) return;
    this.marked?.removeAttribute('data-focused');
    cell?.setAttribute('data-focused', 'true');
    this.marked = cell;
  }

  showLogos(): void {
    for (const { channel } of this.rows.values()) channel.showLogo();
  }

  /** What is on, and what is over. */
  setNow(nowMs: number): void {
    this.nowMs = nowMs;
    this.placeNow();
  }

  /** What leaves the screen is still there, so that it can be seen to slide away. */
  private isNear({ startMs, top }: GuideFocus): boolean {
    const distanceMs = Math.abs(startMs - this.painted.startMs);
    return distanceMs <= SPARE_MS && Math.abs(top - this.painted.top) <= SPARE_ROWS * epgItemHeight;
  }

  private placeNow(): void {
    this.layers.now.style[this.scale.side] = `${this.scale.toX(this.nowMs)}px`;
  }

  private clear(): void {
    for (const { strip } of this.rows.values()) strip.clear();
    this.times.clear();
  }

  private coverRows({ fromRow, toRow }: RowRange): void {
    for (const [row, painted] of this.rows) {
      if (fromRow <= row && row < toRow) continue;
      this.rows.delete(row);
      this.spareRows.push(painted);
    }
    for (let row = fromRow; row < toRow; row++) {
      if (this.rows.has(row)) continue;
      const painted = this.spareRows.pop() ?? this.createRow();
      if (painted.row !== row) {
        const top = `${row * epgItemHeight}px`;
        painted.strip.element.style.top = top;
        painted.channel.element.style.top = top;
        painted.row = row;
      }
      this.rows.set(row, painted);
      setHidden(painted, false);
    }
    for (const painted of this.spareRows) setHidden(painted, true);
  }

  private createRow(): PaintedRow {
    const painted: PaintedRow = {
      strip: new CellStrip(this.scale, (slot) => this.describeProgramme(slot)),
      channel: new ChannelCell(),
      row: -1,
    };
    painted.strip.element.className = 'guide-row';
    this.layers.programmes.append(painted.strip.element);
    this.layers.channels.append(painted.channel.element);
    return painted;
  }

  private describeProgramme({ event, startMs, endMs, isLoading }: GuideSlot) {
    if (!event) return { text: '', className: isLoading ? 'guide-cell' : 'guide-cell guide-cell-empty' };
    const isPast = endMs <= this.nowMs;
    const isNow = !isPast && startMs <= this.nowMs;
    return {
      text: getShownName(event),
      className: `guide-cell${isPast ? ' guide-cell-past' : ''}${isNow ? ' guide-cell-now' : ''}`,
      marks: this.options.getMarks(event),
    };
  }

  private describeTime({ startMs }: GuideSlot) {
    return { text: this.options.formatTime(new Date(startMs)), className: 'guide-time' };
  }
}

function setHidden({ strip, channel }: PaintedRow, isHidden: boolean): void {
  if (strip.element.hidden === isHidden) return;
  strip.element.hidden = isHidden;
  channel.element.hidden = isHidden;
}

function widen({ fromRow, toRow, fromMs, toMs }: GuideRange, rowCount: number): GuideRange {
  return {
    fromRow: Math.max(0, fromRow - SPARE_ROWS),
    toRow: Math.min(rowCount, toRow + SPARE_ROWS),
    fromMs: fromMs - SPARE_MS,
    toMs: toMs + SPARE_MS,
  };
}

function getHalfHours({ fromMs, toMs }: GuideRange): GuideSlot[] {
  const slots: GuideSlot[] = [];
  for (let startMs = startOfHalfHour(new Date(fromMs)).getTime(); startMs < toMs; startMs += HALF_HOUR_MS) {
    slots.push({ startMs, endMs: startMs + HALF_HOUR_MS });
  }
  return slots;
}
