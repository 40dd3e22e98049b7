import type { GuideRequest } from '../../backoffice/core/adapter/GuideOperations';
import { mayPass } from '../../backoffice/core/errorKinds';
import { EventEmitter } from '../../core/EventEmitter';
import { JitteredTimer } from '../../core/JitteredTimer';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { randomBetween } from '../../core/random';
import { broadcastNowMs } from '../../core/serverClock';
import { Timer } from '../../core/Timer';
import { HOUR_MS, MINUTE_MS, SECOND_MS } from '../../core/time';
import type { EventObject } from '../../model/media/EventObject';
import { ChunkLoader } from './ChunkLoader';
import { findMissingChunks } from './chunks';
import { EPGCacheEvent } from './epgEvents';
import type { EPGAnswer, EPGRequest } from './epgRequest';
import { removeVirtualChannels } from './epgRequest';
import { GapReader } from './GapReader';
import type { EPGFetchParams } from './GuideStore';
import { GuideStore } from './GuideStore';
import { fullRefreshWindow, timespansBetween } from './timespans';

const TAG = 'EPGCache';

/** Of the time between two refreshes, by which each differs: a common start would have all devices ask together. */
const REFRESH_JITTER = 0.1;

/** One that was interrupted is worth another try soon. */
type RefreshOutcome = 'done' | 'interrupted' | 'impossible';

/** Replaced by `clear`, by which work that is under way knows that nobody wants it any more. */
class RefreshState {
  idleActionsBlocked = true;
  wasFullRefreshRequested = false;
  wasPartiallyInitialized = false;
  wasFullInitialized = false;
  /** When the full refresh began that was interrupted. The next one asks only for what hasn't come since. */
  unfinishedSinceMs?: number;
}

/** The guide in memory. It asks only for what it lacks, keeps the hours around now fresh, and stays bounded. */
export class EPGCache extends EventEmitter<Record<EPGCacheEvent, []>> {
  private store = new GuideStore();
  private loader = new ChunkLoader(this.store);
  private state = new RefreshState();
  private timespansGeneration = 0;
  private refreshLock?: Promise<EPGAnswer>;
  private idleActions?: Promise<void>;
  private readonly refreshTimer = new JitteredTimer();
  private readonly gaps = new GapReader(() => this.notify(EPGCacheEvent.Refreshed));
  private readonly timespansCleanupTimer = new Timer();

  constructor() {
    super();
    this.refreshTimer.setJitter(REFRESH_JITTER);
  }

  /**
   * A part of the window that can't be had is answered as it was before, and the next lookup asks for it again. While
   * a part has never been answered, the answer is empty.
   */
  getEPG(request: EPGRequest): Promise<EPGAnswer> {
    if (!request.refreshing) return this.lookUp(request);
    if (this.refreshLock) return this.refreshLock.then(() => this.getEPG(request));
    this.refreshLock = this.lookUp(request).finally(() => {
      this.refreshLock = undefined;
    });
    return this.refreshLock;
  }

  findEvent(eventId: string, channelId: string): EventObject | undefined {
    return this.store.findEvent(eventId, channelId);
  }

  /** Never fails. Without a part it is a full one: all channels around now, once idle actions are unblocked. */
  refreshEPG(part?: GuideRequest): Promise<void> {
    const { state } = this;
    if (!part && state.idleActionsBlocked) {
      state.wasFullRefreshRequested = true;
      Log.debug(TAG, 'Idle actions are blocked - ignoring request to do full refresh');
      return Promise.resolve();
    }
    const chain: Promise<void> = this.getIdleActions()
      .then(() => this.refresh(state, part))
      .finally(() => {
        if (this.idleActions === chain) this.idleActions = undefined;
      });
    this.idleActions = chain;
    return chain;
  }

  blockIdleActions(): void {
    Log.debug(TAG, 'Blocking idle actions');
    this.state.idleActionsBlocked = true;
  }

  /** Answers when the refresh that was postponed, or is running, has ended. */
  unblockIdleActions(): Promise<void> {
    if (this.state.idleActionsBlocked) {
      Log.debug(TAG, 'Unblocking idle actions');
      this.state.idleActionsBlocked = false;
      if (this.state.wasFullRefreshRequested) {
        Log.debug(TAG, 'Executing postponed EPG refresh');
        return this.refreshEPG();
      }
    }
    Log.debug(TAG, 'EPG refresh has already been unblocked');
    return this.getIdleActions();
  }

  /** Drops all events. An answer that is under way serves the lookup that asked for it, and no later one. */
  clearTimespans(): void {
    this.gaps.stop();
    this.store = new GuideStore();
    this.loader = new ChunkLoader(this.store);
  }

  /** Ends listeners, timers and refreshes. The events stay until the channel list is replaced, which may fail. */
  override clear(): void {
    super.clear();
    this.state = new RefreshState();
    this.refreshTimer.stop();
    this.timespansCleanupTimer.stop();
    this.gaps.stop();
  }

  private async lookUp({
    channels,
    startTime,
    endTime,
    limit,
    refreshing = false,
    unfinishedSinceMs = Infinity,
  }: EPGRequest): Promise<EPGAnswer> {
    const { store, loader, state } = this;
    const lookup: EPGFetchParams = {
      channels: removeVirtualChannels(channels),
      startMs: startTime.getTime(),
      endMs: endTime.getTime(),
      timespans: timespansBetween(startTime, endTime, mw.configuration.epgCacheTimespanSize),
      limit: limit || Infinity,
      refreshing,
      freshAfterMs: refreshing ? unfinishedSinceMs : 0,
      generation: this.timespansGeneration++,
    };
    const missing = findMissingChunks(lookup, store);
    if (!refreshing) this.gaps.readSoon(lookup, store, loader);
    store.runningLookups.add(lookup);
    try {
      if (missing.length > 0) {
        const isWanted = () => this.state === state && this.store === store;
        const hasAll = await (refreshing ? loader.loadInTurn(missing, isWanted) : loader.loadTogether(missing));
        if (isWanted()) this.scheduleTimespansCleanup();
        if (!hasAll && !store.holdsAll(lookup)) return new Map();
      }
      return await store.copy(lookup);
    } finally {
      store.runningLookups.delete(lookup);
    }
  }

  private getIdleActions(): Promise<void> {
    return this.idleActions ?? Promise.resolve();
  }

  private async refresh(state: RefreshState, part?: GuideRequest): Promise<void> {
    if (this.state !== state) return;
    this.refreshTimer.stop();
    const startedMs = Date.now();
    const outcome = await this.fetchAgain(state, part).catch((error): RefreshOutcome => {
      Log.error(TAG, 'Error refreshing EPG channels', error);
      return mayPass(error) ? 'interrupted' : 'impossible';
    });
    if (this.state !== state) return;
    if (!part) {
      const isInterrupted = outcome === 'interrupted';
      state.unfinishedSinceMs = isInterrupted ? (state.unfinishedSinceMs ?? startedMs) : undefined;
      this.scheduleFullRefresh(isInterrupted);
    }
    if (outcome === 'done') this.notify(part ? notePartialRefresh(state) : noteFullRefresh(state));
  }

  private async fetchAgain(state: RefreshState, part?: GuideRequest): Promise<RefreshOutcome> {
    const channels = removeVirtualChannels(part?.channels ?? (await mw.catalog.getAllChannels()));
    if (this.state !== state) return 'impossible';
    if (channels.length === 0) {
      Log.warn(TAG, 'Unable to refresh EPG - channels lineup is missing');
      return 'impossible';
    }
    const { epgCacheTimespanSize: hours, epgCacheRefreshChunkNumber: count } = mw.configuration;
    const { startTime, endTime } = part ?? fullRefreshWindow(broadcastNowMs(), hours, count);
    const { store } = this;
    try {
      const unfinishedSinceMs = part ? undefined : state.unfinishedSinceMs;
      await this.getEPG({ channels, startTime, endTime, refreshing: true, unfinishedSinceMs });
    } finally {
      // Also what came before an interruption, or the cleanup would take it away from the refresh that goes on.
      await store.lockRefreshedTimespans(channels, timespansBetween(startTime, endTime, hours));
    }
    // The channel list was replaced meanwhile, and what has come is gone with the old one.
    return this.store === store ? 'done' : 'interrupted';
  }

  private scheduleFullRefresh(isSoon: boolean): void {
    const usualMs = Math.floor((mw.configuration.epgCacheTimespanSize * HOUR_MS) / 2);
    const delayMs = isSoon ? randomBetween(5 * MINUTE_MS, 10 * MINUTE_MS) : usualMs;
    Log.debug(TAG, 'Scheduling next EPG refresh in', delayMs, 'ms');
    this.refreshTimer.start(() => void this.refreshEPG(), delayMs);
  }

  private scheduleTimespansCleanup(): void {
    this.timespansCleanupTimer.start(() => {
      this.store.cleanupTimespans().catch((error) => Log.error(TAG, 'Cleaning up timespans failed', error));
    }, mw.configuration.epgCacheTimespansCleanupTimeout * SECOND_MS);
  }
}

function notePartialRefresh(state: RefreshState): EPGCacheEvent {
  const isFirst = !state.wasPartiallyInitialized;
  state.wasPartiallyInitialized = true;
  return isFirst ? EPGCacheEvent.PartiallyInitialized : EPGCacheEvent.Refreshed;
}

function noteFullRefresh(state: RefreshState): EPGCacheEvent {
  const isFirst = !state.wasFullInitialized;
  state.wasFullInitialized = true;
  state.wasFullRefreshRequested = false;
  return isFirst ? EPGCacheEvent.FullyInitialized : EPGCacheEvent.Refreshed;
}
