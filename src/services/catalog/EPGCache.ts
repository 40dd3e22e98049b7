import type { GuideRequest } from '../../backoffice/core/adapter/GuideOperations';
import { boProxy } from '../../backoffice/core/boProxy';
import type { DelegatedPromise } from '../../core/cancellation';
import { createDelegatedPromise } from '../../core/cancellation';
import { LimitedMap } from '../../core/LimitedMap';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { HOUR_MS, MINUTE_MS } from '../../core/time';
import type { ChannelObject } from '../../model/media/ChannelObject';
import type { EventObject } from '../../model/media/EventObject';
import type { Timespan } from './timespans';
import { timespansBetween } from './timespans';

/** A day of 300 channels. */
const MOST_TIMESPANS = 1200;
/** A schedule with a gap at its edge may soon be filled, but is not worth a request for every tile. */
const INCOMPLETE_LIFETIME_MS = MINUTE_MS;

export interface EPGRequest extends GuideRequest {
  /** The most events for each channel; absent or 0 for all. */
  readonly limit?: number;
}

/** By channel id, each list ordered by start. A channel without events has no entry. */
export type EPGAnswer = Map<string, EventObject[]>;

/** One channel's events in one timespan. Its promise answers nothing when the request failed. */
interface EPGCacheTimespan extends DelegatedPromise<readonly EventObject[] | undefined> {
  readonly channel: ChannelObject;
  expiresMs: number;
}

/** The programme guide in memory. It asks only for what it lacks, and for that only once. */
export class EPGCache {
  private readonly timespans = new LimitedMap<string, EPGCacheTimespan>(MOST_TIMESPANS);
  private readonly missing = new Map<number, EPGCacheTimespan[]>();

  /** Never fails: while any part of the window can't be had the answer is empty, and the next lookup asks again. */
  async getEPG({ channels, startTime, endTime, limit }: EPGRequest): Promise<EPGAnswer> {
    const timespans = timespansBetween(startTime, endTime, mw.configuration.epgCacheTimespanSize);
    const withGuide = channels.filter((channel) => !channel.isVirtual);
    const schedules = await Promise.all(
      withGuide.map((channel) => Promise.all(timespans.map((timespan) => this.read(channel, timespan)))),
    );

    const answer: EPGAnswer = new Map();
    for (const [index, channel] of withGuide.entries()) {
      const byId = new Map<string, EventObject>();
      for (const part of schedules[index] ?? []) {
        if (!part) return new Map();
        for (const event of part) if (event.start <= endTime && event.end >= startTime) byId.set(event.id, event);
      }
      if (byId.size > 0) answer.set(channel.id, [...byId.values()].slice(0, limit || undefined));
    }
    return answer;
  }

  clear(): void {
    this.timespans.clear();
  }

  private read(channel: ChannelObject, timespan: Timespan): EPGCacheTimespan['promise'] {
    const key = `${timespan.startMs} ${channel.id}`;
    let held = this.timespans.get(key);
    if (!held || held.expiresMs <= Date.now()) {
      held = { channel, expiresMs: Infinity, ...createDelegatedPromise() };
      this.timespans.set(key, held);
      this.requestSoon(held, timespan);
    }
    return held.promise;
  }

  /** The tiles of a row each ask for their own channel in the same turn: together they make few requests. */
  private requestSoon(wanted: EPGCacheTimespan, timespan: Timespan): void {
    const waiting = this.missing.get(timespan.startMs);
    if (waiting) {
      waiting.push(wanted);
      return;
    }
    const batch = [wanted];
    this.missing.set(timespan.startMs, batch);
    const chunkSize = Math.max(1, mw.configuration.epgCacheChannelsChunkSize);
    void Promise.resolve().then(() => {
      this.missing.delete(timespan.startMs);
      while (batch.length > 0) void requestChunk(batch.splice(0, chunkSize), timespan);
    });
  }
}

async function requestChunk(chunk: readonly EPGCacheTimespan[], timespan: Timespan): Promise<void> {
  const channels = chunk.map(({ channel }) => channel);
  const window = { startTime: new Date(timespan.startMs), endTime: new Date(timespan.endMs) };
  let answer: ReadonlyMap<string, readonly EventObject[]> | undefined;
  try {
    answer = await boProxy.bo.getEPG({ channels, ...window });
  } catch (error) {
    Log.warn('EPGCache', 'Fetching events failed for chunk with channels', channels.join(), window, error);
  }

  for (const held of chunk) {
    const events = answer && (answer.get(held.channel.id) ?? []);
    // An answer without any channel is more likely a fault than a guide.
    held.expiresMs = events && answer?.size ? Date.now() + lifetimeMs(events, timespan) : 0;
    held.delegate.resolve(events);
  }
}

function lifetimeMs(events: readonly EventObject[], { startMs, endMs }: Timespan): number {
  const first = events[0];
  const last = events[events.length - 1];
  const isIncomplete = first && last && (first.start.getTime() > startMs || last.end.getTime() < endMs);
  return isIncomplete ? INCOMPLETE_LIFETIME_MS : mw.configuration.epgCacheLifetimeHours * HOUR_MS;
}
