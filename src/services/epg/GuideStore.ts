import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { forEachInSlices } from '../../core/slices';
import { HOUR_MS, MINUTE_MS } from '../../core/time';
import type { ChannelObject } from '../../model/media/ChannelObject';
import type { EventObject } from '../../model/media/EventObject';
import type { EPGCacheTimespan } from './ChannelSchedule';
import { ChannelSchedule, touches } from './ChannelSchedule';
import type { EPGAnswer } from './epgRequest';
import type { Timespan } from './timespans';

const TAG = 'EPGCache';

const GAP_AGE_MS = 5 * MINUTE_MS;

/** One lookup. */
export interface EPGFetchParams {
  readonly channels: readonly ChannelObject[];
  readonly startMs: number;
  readonly endMs: number;
  readonly timespans: readonly Timespan[];
  /** The most events for each channel. */
  readonly limit: number;
  readonly refreshing: boolean;
  /** What has come since then is not asked for again. */
  readonly freshAfterMs: number;
  /** Rises with each lookup. */
  readonly generation: number;
}

interface Removable {
  readonly channelId: string;
  readonly schedule: ChannelSchedule;
  readonly timespan: EPGCacheTimespan;
  readonly isOutdated: boolean;
}

/** The one home of the guide's events, for the life of one channel list. */
export class GuideStore {
  /** The cleanup spares what these cover, so that nothing goes while a lookup waits for the rest. */
  readonly runningLookups = new Set<EPGFetchParams>();
  private readonly schedules = new Map<string, ChannelSchedule>();
  /** An event counts once for each timespan that it touches. */
  private eventsInTimespans = 0;

  findEvent(eventId: string, channelId: string): EventObject | undefined {
    return this.schedules.get(channelId)?.findEvent(eventId);
  }

  /** Whether it can be answered as it is. One without events can: the channel was off the air. */
  isReady(channelId: string, { startMs }: Timespan, freshAfterMs: number): boolean {
    const held = this.schedules.get(channelId)?.timespans.get(startMs);
    return held !== undefined && held.retrievedMs > freshAfterMs && !isOutdated(held);
  }

  countEvents(channelId: string, { startMs }: Timespan): number {
    return this.schedules.get(channelId)?.timespans.get(startMs)?.events.length ?? 0;
  }

  /** The channel tells nothing of the timespan's begin or end, which the operator may have filled since. */
  hasOldGap(channelId: string, { startMs, endMs }: Timespan): boolean {
    const held = this.schedules.get(channelId)?.timespans.get(startMs);
    const first = held?.events[0];
    const last = held?.events[held.events.length - 1];
    if (!held || !first || !last || Date.now() - held.retrievedMs < GAP_AGE_MS) return false;
    return first.start.getTime() > startMs || last.end.getTime() < endMs;
  }

  /** Whether all of it has been answered before, however long ago. */
  holdsAll({ channels, timespans }: Pick<EPGFetchParams, 'channels' | 'timespans'>): boolean {
    return channels.every(({ id }) => {
      const held = this.schedules.get(id)?.timespans;
      return timespans.every(({ startMs }) => held?.has(startMs));
    });
  }

  merge(channelId: string, timespan: Timespan, events: readonly EventObject[]): void {
    const schedule = this.schedules.get(channelId) ?? new ChannelSchedule();
    this.schedules.set(channelId, schedule);
    this.eventsInTimespans += schedule.merge(timespan, events);
  }

  async copy(lookup: EPGFetchParams): Promise<EPGAnswer> {
    const answer: EPGAnswer = new Map();
    await forEachInSlices(lookup.channels, (channel) => {
      const events = this.copyChannel(channel, lookup);
      const { timespans } = lookup;
      const isKnown = timespans.length > 0 && this.holdsAll({ channels: [channel], timespans });
      if (events.length > 0 || isKnown) answer.set(channel.id, events);
    });
    return answer;
  }

  /** Moves the protection from the cleanup, for these channels, to what is held of these timespans. */
  lockRefreshedTimespans(channels: readonly ChannelObject[], timespans: readonly Timespan[]): Promise<void> {
    const starts = new Set(timespans.map(({ startMs }) => startMs));
    return forEachInSlices(channels, ({ id }) => {
      for (const held of this.schedules.get(id)?.timespans.values() ?? []) held.isLocked = starts.has(held.startMs);
    });
  }

  /** When too much is held, drops first what is outdated, then what has not been asked for the longest. */
  async cleanupTimespans(): Promise<void> {
    const { epgCacheMaxEventsInTimespans, epgCacheKeepEventsInTimespans } = mw.configuration;
    if (this.eventsInTimespans <= epgCacheMaxEventsInTimespans) return;
    const unlocked = await this.findUnlockedTimespans();
    unlocked.sort((a, b) => +b.isOutdated - +a.isOutdated || a.timespan.generation - b.timespan.generation);
    await forEachInSlices(unlocked, (candidate) => {
      if (this.eventsInTimespans <= epgCacheKeepEventsInTimespans || !this.canRemove(candidate)) return;
      candidate.schedule.remove(candidate.timespan);
      this.eventsInTimespans -= candidate.timespan.events.length;
    });
    Log.debug(TAG, 'There are', this.eventsInTimespans, 'events in all timespans after the cleanup');
  }

  private copyChannel(channel: ChannelObject, { timespans, startMs, endMs, limit, generation }: EPGFetchParams) {
    const schedule = this.schedules.get(channel.id);
    const events = new Set<EventObject>();
    for (const timespan of timespans) {
      if (events.size >= limit) break;
      const held = schedule?.timespans.get(timespan.startMs);
      if (!held) {
        Log.warn(TAG, 'Missing requested timespan', new Date(timespan.startMs), channel.id);
        continue;
      }
      const countBefore = events.size;
      for (const event of held.events) if (events.size < limit && touches(event, startMs, endMs)) events.add(event);
      if (events.size > countBefore) held.generation = generation;
    }
    return [...events];
  }

  private async findUnlockedTimespans(): Promise<Removable[]> {
    const unlocked: Removable[] = [];
    await forEachInSlices(this.schedules, ([channelId, schedule]) => {
      for (const timespan of schedule.timespans.values()) {
        if (!timespan.isLocked) unlocked.push({ channelId, schedule, timespan, isOutdated: isOutdated(timespan) });
      }
    });
    return unlocked;
  }

  /** Asked at the last moment: lookups and refreshes go on between the slices of a cleanup. */
  private canRemove({ channelId, schedule, timespan }: Removable): boolean {
    if (timespan.isLocked || schedule.timespans.get(timespan.startMs) !== timespan) return false;
    return ![...this.runningLookups].some(
      ({ timespans, channels }) =>
        timespans.some(({ startMs }) => startMs === timespan.startMs) && channels.some(({ id }) => id === channelId),
    );
  }
}

function isOutdated({ retrievedMs }: EPGCacheTimespan): boolean {
  return Date.now() - retrievedMs > mw.configuration.epgCacheLifetimeHours * HOUR_MS;
}
