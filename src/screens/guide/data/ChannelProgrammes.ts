import { HOUR_MS, MINUTE_MS } from '../../../core/time';
import type { EventObject } from '../../../model/media/EventObject';
import type { Timespan } from '../../../services/epg/timespans';
import { timespanAt } from '../../../services/epg/timespans';

/** A shorter one is what separates two programmes, and no place to stop at. */
const LEAST_GAP_MS = 5 * MINUTE_MS;

/** A stretch of a channel's row. The slots of a row follow each other without gaps, and the end isn't included. */
export interface GuideSlot extends Timespan {
  /** Missing while the programmes are on their way, and where there are none. */
  readonly event?: EventObject;
  readonly isLoading?: boolean;
}

const ALL_TIME: GuideSlot = { startMs: -Infinity, endMs: Infinity };

/** What is known of one channel, as a row without gaps and overlaps. */
export class ChannelProgrammes {
  /** By the start of the timespan in which they were answered. */
  private readonly answers = new Map<number, readonly EventObject[]>();
  private slots: GuideSlot[] = [];

  /** A virtual channel has no programmes: its row is one slot. */
  constructor(
    private readonly timespanHours: number,
    private readonly isVirtual = false,
  ) {}

  setAnswer({ startMs }: Timespan, events: readonly EventObject[]): void {
    this.answers.set(startMs, events);
    this.slots = layOut([...this.answers.values()].flat());
  }

  hasAnswer({ startMs }: Timespan): boolean {
    return this.answers.has(startMs);
  }

  forget({ startMs }: Timespan): void {
    this.answers.delete(startMs);
    this.slots = layOut([...this.answers.values()].flat());
  }

  findSlot(timeMs: number): GuideSlot {
    if (this.isVirtual) return ALL_TIME;
    const next = this.findIndexAfter(timeMs);
    const slot = this.slots[next - 1];
    if (slot && timeMs < slot.endMs) return slot;
    return this.createGap(timeMs, slot?.endMs ?? -Infinity, this.slots[next]?.startMs ?? Infinity);
  }

  /** All that touch the time between the two. */
  getSlots(fromMs: number, toMs: number): GuideSlot[] {
    const slots: GuideSlot[] = [];
    for (let timeMs = fromMs; timeMs < toMs; ) {
      const slot = this.findSlot(timeMs);
      slots.push(slot);
      timeMs = slot.endMs;
    }
    return slots;
  }

  private findIndexAfter(timeMs: number): number {
    let [low, high] = [0, this.slots.length];
    while (low < high) {
      const middle = (low + high) >> 1;
      if ((this.slots[middle] as GuideSlot).startMs <= timeMs) low = middle + 1;
      else high = middle;
    }
    return low;
  }

  private createGap(timeMs: number, earliestMs: number, latestMs: number): GuideSlot {
    const timespan = timespanAt(timeMs, this.timespanHours);
    const isLoading = !this.answers.has(timespan.startMs);
    // One that is loading has the steps of an hour, which is about what the programmes will have.
    const startMs = isLoading ? timeMs - ((timeMs - timespan.startMs) % HOUR_MS) : timespan.startMs;
    const endMs = isLoading ? startMs + HOUR_MS : timespan.endMs;
    return { startMs: Math.max(startMs, earliestMs), endMs: Math.min(endMs, timespan.endMs, latestMs), isLoading };
  }
}

/** A programme ends where the next one starts. */
function layOut(events: readonly EventObject[]): GuideSlot[] {
  const ordered = [...new Map(events.map((event) => [event.id, event])).values()]
    .map((event) => ({ event, startMs: event.start.getTime(), endMs: event.end.getTime() }))
    .sort((a, b) => a.startMs - b.startMs);
  return ordered
    .map((slot, index) => {
      const nextMs = ordered[index + 1]?.startMs ?? Infinity;
      return nextMs - slot.endMs < LEAST_GAP_MS ? { ...slot, endMs: nextMs } : slot;
    })
    .filter(({ startMs, endMs }) => startMs < endMs);
}
