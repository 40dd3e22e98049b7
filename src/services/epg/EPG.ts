import type { GuideRequest } from '../../backoffice/core/adapter/GuideOperations';
import { EventEmitter } from '../../core/EventEmitter';
import { LaterWork } from '../../core/LaterWork';
import { laterCode } from '../../core/loadCode';
import type { ChannelObject } from '../../model/media/ChannelObject';
import type { EventObject } from '../../model/media/EventObject';
import type { EPGWork } from './EPGWork';
import type { EPGEvents } from './epgEvents';
import type { EPGAnswer, EPGRequest } from './epgRequest';

const loadWork = laterCode(() => import('./EPGWork'));

/** The guide, which begins with its first reader. A refresh that is asked for before that waits for one. */
export class EPG extends EventEmitter<EPGEvents> {
  private postponed: (GuideRequest | undefined)[] = [];
  readonly work = new LaterWork(loadWork, ({ EPGWork }) => {
    const work = new EPGWork(this);
    for (const part of this.postponed.splice(0)) void work.refreshEPG(part);
    return work;
  });

  /** Starts over with an empty cache. */
  initializeCache(): void {
    this.reset((work) => work.initializeCache());
  }

  /** Stops the refreshes and blocks idle actions. The cache can still be used, as it is after a change of language. */
  uninitializeCache(): void {
    this.reset((work) => work.uninitializeCache());
  }

  /** Drops the guide. Call it before anybody hears of the new channel list, or they read the guide of the old one. */
  onChannelsCacheRefreshed(): void {
    void this.work.tell((work) => work.onChannelsCacheRefreshed());
  }

  /** Empty while any part of the window can't be had. `isRecorded` and `products` change in place a second later. */
  getEPG(request: EPGRequest): Promise<EPGAnswer> {
    return this.work.run((work) => work.getEPG(request));
  }

  /** Fails with `EPGEventNotFound` in a gap of the guide, and while the guide can't be had. */
  getEvent(channel: ChannelObject, time: Date): Promise<EventObject> {
    return this.work.run((work) => work.getEvent(channel, time));
  }

  /** From memory only. */
  findCachedEvent(eventId: string, channelId: string): EventObject | undefined {
    return this.work.current?.findCachedEvent(eventId, channelId);
  }

  /** Of the given part, or else a full refresh, which waits for `unblockIdleActions`. Never fails. */
  async refreshEPG(part?: GuideRequest): Promise<void> {
    if (this.work.isUsed) await this.work.tell((work) => work.refreshEPG(part));
    else this.postponed.push(part);
  }

  blockIdleActions(): void {
    void this.work.tell((work) => work.blockIdleActions());
  }

  unblockIdleActions(): Promise<void> {
    return this.work.run((work) => work.unblockIdleActions());
  }

  private reset(operation: (work: EPGWork) => void): void {
    this.postponed = [];
    void this.work.tell(operation);
  }
}
