import type { GuideRequest } from '../../backoffice/core/adapter/GuideOperations';
import { addMinutes } from '../../core/dates';
import type { EventEmitter } from '../../core/EventEmitter';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import type { ChannelObject } from '../../model/media/ChannelObject';
import type { EventObject } from '../../model/media/EventObject';
import { isEvent } from '../../model/media/guards';
import type { MediaObject } from '../../model/media/MediaObject';
import { continueEvent } from './continueEvent';
import { EPGCache } from './EPGCache';
import { EventBatch } from './EventBatch';
import { EventPPVUpdateManager } from './EventPPVUpdateManager';
import type { EPGEvents } from './epgEvents';
import { EPGCacheEvent, EPGEvent, PPVRefreshEvent } from './epgEvents';
import type { EPGAnswer, EPGRequest } from './epgRequest';

const TAG = 'EPG';

/** Whoever asks what is on now soon asks what follows. */
const EVENT_LOOKAHEAD_MINUTES = 15;

const FORWARDED_EVENTS = [
  [EPGCacheEvent.PartiallyInitialized, EPGEvent.EPGCachePartiallyInitialized, 'EPG cache partially initialized'],
  [EPGCacheEvent.FullyInitialized, EPGEvent.EPGCacheFullyInitialized, 'EPG cache fully initialized'],
  [EPGCacheEvent.Refreshed, EPGEvent.EPGCacheRefreshed, 'EPG cache refreshed'],
] as const;

/** Answers the guide from its cache, and afterwards brings recorded flags and pay-per-view products up to date. */
export class EPGWork {
  readonly eventPPVUpdateManager = new EventPPVUpdateManager();
  private epgCache = new EPGCache();
  private readonly isRecordedUpdateManager = new EventBatch(async (events, waitingCount) => {
    Log.debug(TAG, 'IsRecordedUpdateManager - updating isRecorded for', waitingCount, 'events');
    await mw.pvr.updateEventsRecordingsState(events);
  });

  constructor(private readonly epg: EventEmitter<EPGEvents>) {
    this.forwardCacheEvents();
    this.eventPPVUpdateManager.on(PPVRefreshEvent.PPVRefreshEventRefreshed, (events) => {
      this.epg.notify(EPGEvent.PPVEventsStateRefreshed, events);
    });
  }

  initializeCache(): void {
    this.epgCache.clear();
    this.epgCache = new EPGCache();
    this.forwardCacheEvents();
  }

  uninitializeCache(): void {
    this.epgCache.clear();
    this.forwardCacheEvents();
    this.eventPPVUpdateManager.clear();
  }

  onChannelsCacheRefreshed(): void {
    this.epgCache.clearTimespans();
  }

  async getEPG(request: EPGRequest): Promise<EPGAnswer> {
    const guide = await this.epgCache.getEPG(request);
    if (request.includeIsRecorded && mw.configuration.isNPVRPossible) this.updateEventsIsRecorded(guide);
    this.updateEventPPVStatus(guide);
    return guide;
  }

  async getEvent(channel: ChannelObject, time: Date): Promise<EventObject> {
    if (channel.isVirtual) throw new MWError(MWErrorType.InvalidParameter, 'Channel is virtual, no events available');
    const endTime = addMinutes(time, EVENT_LOOKAHEAD_MINUTES);
    const guide = await this.getEPG({ channels: [channel], startTime: time, endTime });
    const event = guide.get(channel.id)?.find(({ start, end }) => start <= time && time < end);
    if (!event) throw new MWError(MWErrorType.EPGEventNotFound);
    return event;
  }

  findCachedEvent(eventId: string, channelId: string): EventObject | undefined {
    return this.epgCache.findEvent(eventId, channelId);
  }

  /** Those among the items that the guide has too. */
  continueEvents(items: readonly MediaObject[]): void {
    for (const item of items) {
      const inGuide = isEvent(item) && this.findCachedEvent(item.id, item.channelId);
      if (inGuide && inGuide !== item) continueEvent(item, inGuide);
    }
  }

  /** From an event that was read for itself. It may have been bought on another device since the guide was read. */
  takeProducts({ id, channelId, products = [] }: EventObject): void {
    const inGuide = this.findCachedEvent(id, channelId);
    const payPerView = products.filter(({ isPPV }) => isPPV);
    if (inGuide && payPerView.length > 0) inGuide.products = payPerView;
  }

  refreshEPG(part?: GuideRequest): Promise<void> {
    return this.epgCache.refreshEPG(part);
  }

  blockIdleActions(): void {
    this.epgCache.blockIdleActions();
  }

  unblockIdleActions(): Promise<void> {
    return this.epgCache.unblockIdleActions();
  }

  private updateEventsIsRecorded(guide: EPGAnswer): void {
    const events = selectEvents(
      guide,
      (channel) => channel.isNetworkRecordingAllowed,
      (event) => event.customProperties.isNetworkRecordingAllowed,
    );
    if (events.length > 0) this.isRecordedUpdateManager.add(events);
  }

  private updateEventPPVStatus(guide: EPGAnswer): void {
    const isPPV = (media: ChannelObject | EventObject) => media.isPPV;
    const events = selectEvents(guide, isPPV, isPPV);
    if (events.length > 0) this.eventPPVUpdateManager.requestUpdate(events);
  }

  private forwardCacheEvents(): void {
    for (const [cacheEvent, event, text] of FORWARDED_EVENTS) {
      this.epgCache.on(cacheEvent, () => {
        Log.debug(TAG, `${text} - forwarding notification`);
        this.epg.notify(event);
      });
    }
  }
}

function selectEvents(
  guide: EPGAnswer,
  takesChannel: (channel: ChannelObject) => boolean,
  takesEvent: (event: EventObject) => boolean | undefined,
): EventObject[] {
  const selected: EventObject[] = [];
  for (const [channelId, events] of guide) {
    const channel = mw.catalog.getChannelById(channelId);
    if (channel && takesChannel(channel)) selected.push(...events.filter(takesEvent));
  }
  return selected;
}
