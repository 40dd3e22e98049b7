import type { EventObject } from '../../model/media/EventObject';
import type { Timespan } from './timespans';

/** One channel's events in one timespan. */
export interface EPGCacheTimespan extends Timespan {
  /** Ordered by start. */
  readonly events: EventObject[];
  /** When the back office last answered it. 0: it has to be asked again. */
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

  /**
   * Takes the answer in the place of what the timespan held, unless it has nothing for the channel. What airs as before
   * stays the same record, since screens hold it too. Answers how many events all timespans have gained.
   */
  merge({ startMs, endMs }: Timespan, answered: readonly EventObject[]): number {
    const timespan = this.timespans.get(startMs) ?? this.createTimespan(startMs, endMs);
    const { events } = timespan;
    const answers = new Map(answered.map((event) => [event.id, event]));
    let gained = 0;
    if (answers.size > 0) {
      for (const event of [...events]) if (!answers.has(event.id)) gained -= this.withdraw(event);
    }
    for (const candidate of answers.values()) {
      const before = this.findEvent(candidate.id);
      if (before && !airsAlike(before, candidate)) gained -= this.withdraw(before);
      const held = this.eventsById.get(candidate.id) ?? { event: candidate, timespanCount: 0 };
      if (!touches(held.event, startMs, endMs) || (held.timespanCount > 0 && events.includes(held.event))) continue;
      held.timespanCount++;
      this.eventsById.set(candidate.id, held);
      insertByStart(events, held.event);
      gained++;
    }
    timespan.retrievedMs = Date.now();
    return gained;
  }

  remove(timespan: EPGCacheTimespan): void {
    this.timespans.delete(timespan.startMs);
    for (const { id } of timespan.events) {
      const held = this.eventsById.get(id);
      if (held && --held.timespanCount === 0) this.eventsById.delete(id);
    }
  }

  /** Other timespans that it leaves are asked for again, since something else airs there. Answers how many it has left. */
  private withdraw(event: EventObject): number {
    const left = [...this.timespans.values()].filter(({ events }) => events.includes(event));
    for (const timespan of left) {
      timespan.events.splice(timespan.events.indexOf(event), 1);
      timespan.retrievedMs = 0;
    }
    this.eventsById.delete(event.id);
    return left.length;
  }

  private createTimespan(startMs: number, endMs: number): EPGCacheTimespan {
    const timespan = { startMs, endMs, events: [], retrievedMs: Date.now(), generation: 0, isLocked: false };
    this.timespans.set(startMs, timespan);
    return timespan;
  }
}

function airsAlike(a: EventObject, b: EventObject): boolean {
  return a.start.getTime() === b.start.getTime() && a.end.getTime() === b.end.getTime();
}

/** Looks from the end, where an event belongs unless the schedule has changed. */
function insertByStart(events: EventObject[], event: EventObject): void {
  const startMs = event.start.getTime();
  let index = events.length;
  while ((events[index - 1]?.start.getTime() ?? -Infinity) > startMs) index--;
  events.splice(index, 0, event);
}
