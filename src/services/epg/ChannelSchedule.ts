import type { EventObject } from '../../model/media/EventObject';
import type { Timespan } from './timespans';

/** One channel's events in one timespan. */
export interface EPGCacheTimespan extends Timespan {
  /** Ordered by start. */
  readonly events: EventObject[];
  /** When the back office last answered it. */
  retrievedMs: number;
  /** Of the last lookup that it served. */
  generation: number;
  /** It belongs to the window in which its channel was last refreshed. */
  isLocked: boolean;
}

export function touches(event: EventObject, startMs: number, endMs: number): boolean {
  return event.start.getTime() <= endMs && event.end.getTime() >= startMs;
}

/** What is held of one channel. An event that touches several timespans is the same record in each of them. */
export class ChannelSchedule {
  /** By start. */
  readonly timespans = new Map<number, EPGCacheTimespan>();
  private readonly eventsById = new Map<string, { readonly event: EventObject; timespanCount: number }>();

  findEvent(id: string): EventObject | undefined {
    return this.eventsById.get(id)?.event;
  }

  /** Events that are held stay as they are, since screens hold them too. Answers how many the timespan gained. */
  merge({ startMs, endMs }: Timespan, answered: readonly EventObject[]): number {
    const timespan = this.timespans.get(startMs) ?? this.createTimespan(startMs, endMs);
    timespan.retrievedMs = Date.now();
    const { events } = timespan;
    const countBefore = events.length;
    for (const candidate of answered) {
      const held = this.eventsById.get(candidate.id) ?? { event: candidate, timespanCount: 0 };
      if (!touches(held.event, startMs, endMs) || (held.timespanCount > 0 && events.includes(held.event))) continue;
      held.timespanCount++;
      this.eventsById.set(candidate.id, held);
      insertByStart(events, held.event);
    }
    return events.length - countBefore;
  }

  remove(timespan: EPGCacheTimespan): void {
    this.timespans.delete(timespan.startMs);
    for (const { id } of timespan.events) {
      const held = this.eventsById.get(id);
      if (held && --held.timespanCount === 0) this.eventsById.delete(id);
    }
  }

  private createTimespan(startMs: number, endMs: number): EPGCacheTimespan {
    const timespan = { startMs, endMs, events: [], retrievedMs: Date.now(), generation: 0, isLocked: false };
    this.timespans.set(startMs, timespan);
    return timespan;
  }
}

/** Looks from the end, where an event belongs unless the schedule has changed. */
function insertByStart(events: EventObject[], event: EventObject): void {
  const startMs = event.start.getTime();
  let index = events.length;
  while ((events[index - 1]?.start.getTime() ?? -Infinity) > startMs) index--;
  events.splice(index, 0, event);
}
