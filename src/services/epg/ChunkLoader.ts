import { boProxy } from '../../backoffice/core/boProxy';
import { mayPass } from '../../backoffice/core/errorKinds';
import type { DelegatedPromise } from '../../core/delegatedPromise';
import { createDelegatedPromise } from '../../core/delegatedPromise';
import { compactMap } from '../../core/lists';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { forEachInSlices } from '../../core/slices';
import { SECOND_MS } from '../../core/time';
import { delay } from '../../core/timers';
import type { ChannelObject } from '../../model/media/ChannelObject';
import type { EPGCacheChunk } from './chunks';
import type { GuideStore } from './GuideStore';
import type { Timespan } from './timespans';

/** How long a refresh gives way to streams that start, or to keys, and how often it looks. */
const PATIENCE_MS = 20 * SECOND_MS;
const LOOK_EVERY_MS = 500;

/** The browser hands over an answer in one piece, and a key that comes meanwhile waits for all of it. */
const PAUSE_BETWEEN_KEYS_MS = SECOND_MS;

/** A chunk that takes more channels until the end of the turn. */
interface OpenChunk extends EPGCacheChunk, DelegatedPromise<void> {
  readonly channels: ChannelObject[];
}

/** Fetches chunks into a store, and answers whether everything has arrived. */
export class ChunkLoader {
  /** By the start of the timespan. */
  private readonly openChunks = new Map<number, OpenChunk>();
  /** What is under way. Nobody asks for it once more. */
  private readonly arrivals = new Map<string, Promise<void>>();
  /** What an answer without any channel has left open. */
  private readonly doubtful = new Set<string>();

  constructor(private readonly store: GuideStore) {}

  /** For a viewer who waits: all at once. */
  async loadTogether(chunks: readonly EPGCacheChunk[]): Promise<boolean> {
    for (const chunk of chunks) {
      for (const channel of this.findUnasked(chunk)) this.requestSoon(channel, chunk.timespan);
    }
    const outcomes = await this.waitFor(chunks);
    return outcomes.every(({ status }) => status === 'fulfilled');
  }

  /**
   * For a refresh: few at a time, for as long as it is wanted. A chunk that fails doesn't keep the others out, unless the
   * service is away. That rejects: none of the others would arrive either.
   */
  async loadInTurn(chunks: readonly EPGCacheChunk[], isWanted: () => boolean): Promise<boolean> {
    const batchSize = Math.max(1, mw.configuration.epgCacheMaxConcurrentRequestsWhenRefreshing || 1);
    let hasAll = true;
    let patienceMs = PATIENCE_MS;
    for (let from = 0; from < chunks.length; from += batchSize) {
      patienceMs = await letViewerComeFirst(patienceMs);
      if (!isWanted()) return false;
      const batch = chunks.slice(from, from + batchSize);
      for (const chunk of batch) {
        const unasked = { ...chunk, channels: this.findUnasked(chunk) };
        if (unasked.channels.length > 0) this.noteArrival(unasked, this.request(unasked));
      }
      for (const outcome of await this.waitFor(batch)) {
        if (outcome.status === 'fulfilled') continue;
        if (mayPass(outcome.reason)) throw outcome.reason;
        hasAll = false;
      }
    }
    return hasAll;
  }

  private findUnasked({ channels, timespan }: EPGCacheChunk): ChannelObject[] {
    return channels.filter((channel) => !this.arrivals.has(keyOf(channel, timespan)));
  }

  private waitFor(chunks: readonly EPGCacheChunk[]): Promise<PromiseSettledResult<void>[]> {
    const arrivals = chunks.flatMap(({ channels, timespan }) =>
      compactMap(channels, (channel) => this.arrivals.get(keyOf(channel, timespan))),
    );
    return Promise.allSettled(new Set(arrivals));
  }

  private noteArrival({ channels, timespan }: EPGCacheChunk, arrival: Promise<void>): void {
    const keys = channels.map((channel) => keyOf(channel, timespan));
    for (const key of keys) this.arrivals.set(key, arrival);
    const forget = () => {
      for (const key of keys) this.arrivals.delete(key);
    };
    arrival.then(forget, forget);
  }

  /** The tiles of a row each ask for their own channel in the same turn: together they make few requests. */
  private requestSoon(channel: ChannelObject, timespan: Timespan): void {
    const open = this.openChunks.get(timespan.startMs);
    const hasRoom = open && open.channels.length < mw.configuration.epgCacheChannelsChunkSize;
    const chunk = hasRoom ? open : this.openChunk(timespan);
    chunk.channels.push(channel);
    this.noteArrival({ channels: [channel], timespan }, chunk.promise);
  }

  private openChunk(timespan: Timespan): OpenChunk {
    const chunk: OpenChunk = { channels: [], timespan, ...createDelegatedPromise() };
    this.openChunks.set(timespan.startMs, chunk);
    void Promise.resolve().then(() => {
      if (this.openChunks.get(timespan.startMs) === chunk) this.openChunks.delete(timespan.startMs);
      this.request(chunk).then(chunk.delegate.resolve, chunk.delegate.reject);
    });
    return chunk;
  }

  private async request({ channels, timespan }: EPGCacheChunk): Promise<void> {
    const window = { startTime: new Date(timespan.startMs), endTime: new Date(timespan.endMs) };
    try {
      const answer = await boProxy.bo.getEPG({ channels, ...window });
      await forEachInSlices(channels, (channel) => {
        const key = keyOf(channel, timespan);
        // An answer without any channel is more likely a fault than a guide, so it is believed when it comes again.
        if (answer.size === 0 && !this.doubtful.has(key)) return void this.doubtful.add(key);
        this.doubtful.delete(key);
        this.store.merge(channel.id, timespan, answer.get(channel.id) ?? []);
      });
    } catch (error) {
      const [first, last] = [channels[0]?.id, channels[channels.length - 1]?.id];
      Log.warn('EPGCache', 'Fetching events failed for chunk with channels', first, last, window, error);
      throw error;
    }
  }
}

/**
 * On a slow line the guide would keep the picture away for most of a minute. Answers how much patience with it is left: a
 * channel whose programme isn't sold or has no stream awaits its picture for as long as the viewer stays.
 */
async function letViewerComeFirst(patienceMs: number): Promise<number> {
  let pictureMs = patienceMs;
  let keysMs = PATIENCE_MS;
  for (;;) {
    if (keysMs > 0 && Date.now() - mw.inactivityMonitor.lastKeyTimeMs < PAUSE_BETWEEN_KEYS_MS) keysMs -= LOOK_EVERY_MS;
    else if (pictureMs > 0 && mw.players.inUse.main?.isAwaitingPicture()) pictureMs -= LOOK_EVERY_MS;
    else return pictureMs;
    await delay(LOOK_EVERY_MS);
  }
}

function keyOf(channel: ChannelObject, timespan: Timespan): string {
  return `${timespan.startMs} ${channel.id}`;
}
