import { boProxy } from '../../backoffice/core/boProxy';
import { EventEmitter } from '../../core/EventEmitter';
import { isErrorOfType } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { sortedIndexBy } from '../../core/lists';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { broadcastNowMs } from '../../core/serverClock';
import { steadyNowMs } from '../../core/steadyClock';
import { Timer } from '../../core/Timer';
import { MINUTE_MS } from '../../core/time';
import type { StatusCallback, WatchedEvent } from './liveEventStatusUpdater';

const TAG = 'LiveEventStatusUpdater';

/** Until an event that may run on is asked about again, where the back office names no time, or is away. */
const ASK_AGAIN_MS = MINUTE_MS;

/** One for each event id, however many records of that event are shown. */
interface Watch {
  readonly event: WatchedEvent;
  /** As the listeners know it. The record's own flag turns to the clock, unannounced, when polling is given up. */
  isLive: boolean;
  updateTimestamp: number;
}

/** One wait for all events that are on screen. */
export class LiveEventStatusWork {
  private readonly callbacks = new EventEmitter<Record<string, Parameters<StatusCallback>>>();
  private readonly watches = new Map<string, Watch>();
  /** Earliest first. A watch is not in it while the back office is asked about it, nor when nothing is left to tell. */
  private queue: Watch[] = [];
  private readonly timer = new Timer();

  constructor(private readonly updater: { usesApi: boolean }) {}

  reset(): void {
    this.queue = [];
    this.timer.stop();
    this.watches.clear();
    this.callbacks.clear();
  }

  addListener(event: WatchedEvent, callback: StatusCallback): void {
    this.callbacks.on(event.id, callback);
    if (this.watches.has(event.id)) return;
    const watch = { event, isLive: event.isNow, updateTimestamp: 0 };
    this.watches.set(event.id, watch);
    this.enqueueBySchedule(watch);
  }

  removeListener({ id }: WatchedEvent, callback: StatusCallback): void {
    this.callbacks.off(id, callback);
    if (this.callbacks.hasListeners(id)) return;
    this.watches.delete(id);
    const index = this.queue.findIndex(({ event }) => event.id === id);
    if (index >= 0) this.queue.splice(index, 1);
    if (index === 0) this.scheduleNextUpdate();
  }

  private isCurrent(watch: Watch): boolean {
    return this.watches.get(watch.event.id) === watch;
  }

  private enqueueBySchedule(watch: Watch): void {
    const { start, end } = watch.event;
    const leadMs = this.updater.usesApi ? mw.configuration.liveEventLiveTimeWindow : 0;
    if (watch.isLive) this.enqueue(watch, end.getTime());
    else if (broadcastNowMs() < end.getTime()) this.enqueue(watch, start.getTime() - leadMs);
  }

  private enqueue(watch: Watch, timeMs: number): void {
    watch.updateTimestamp = timeMs;
    const index = sortedIndexBy(this.queue, watch, ({ updateTimestamp }) => updateTimestamp);
    this.queue.splice(index, 0, watch);
    if (index === 0) this.scheduleNextUpdate();
  }

  private scheduleNextUpdate(): void {
    this.timer.stop();
    const [head] = this.queue;
    if (head) {
      // Never at once, or it would be told before the one that was due first.
      const inMs = Math.max(1, head.updateTimestamp - broadcastNowMs());
      this.timer.startAt(() => this.onTick(), steadyNowMs() + inMs);
    } else Log.debug(TAG, 'scheduleNextUpdate: not scheduling a next update - eventsQueue is empty.');
  }

  private onTick(): void {
    const watch = this.queue.shift();
    if (!watch) {
      Log.error(TAG, 'onTick: failed to get next item from eventsQueue!');
      return;
    }
    this.scheduleNextUpdate();
    // It may run longer than assumed, and only the back office knows.
    const mayRunOn = watch.isLive && watch.event.hasFallbackEndDate && this.updater.usesApi;
    if (broadcastNowMs() >= watch.event.end.getTime() && !mayRunOn) this.announce(watch, false);
    else if (this.updater.usesApi) void this.poll(watch);
    else this.answerFromSchedule(watch);
  }

  private announce(watch: Watch, isLive: boolean): void {
    watch.isLive = isLive;
    // Before the callbacks, so that one that leaves takes the event out of the queue again.
    if (isLive) this.enqueue(watch, watch.event.end.getTime());
    this.callbacks.notify(watch.event.id, { isLive });
  }

  private async poll(watch: Watch): Promise<void> {
    const { id } = watch.event;
    try {
      const { events, nextUpdateDelay } = await boProxy.bo.getLiveEventsStatuses([id]);
      if (!this.isCurrent(watch)) return;
      const isLive = events.get(id)?.isLive ?? false;
      const delayMs = nextUpdateDelay || (isLive ? ASK_AGAIN_MS : 0);
      if (isLive !== watch.isLive) this.announce(watch, isLive);
      else if (delayMs > 0) this.enqueue(watch, broadcastNowMs() + delayMs);
    } catch (error) {
      if (!this.isCurrent(watch)) return;
      if (isErrorOfType(error, MWErrorType.HttpNotFound)) this.switchToClock(watch);
      else if (watch.isLive) this.enqueue(watch, broadcastNowMs() + ASK_AGAIN_MS);
      else this.answerFromSchedule(watch);
    }
  }

  private switchToClock(asked: Watch): void {
    Log.debug(TAG, 'onTick: API is not available, disabling API calls for live status updates.');
    this.updater.usesApi = false;
    const watches = [asked, ...this.queue.splice(0)];
    this.timer.stop();
    for (const watch of watches) this.enqueueBySchedule(watch);
  }

  private answerFromSchedule(watch: Watch): void {
    const { start, end } = watch.event;
    const nowMs = broadcastNowMs();
    if (start.getTime() <= nowMs && nowMs < end.getTime()) this.announce(watch, true);
    else this.enqueue(watch, start.getTime());
  }
}
