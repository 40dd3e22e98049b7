import type { Unsubscribe } from '../../../core/EventEmitter';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { MWModulesEmitterEvent } from '../../../core/mwEvents';
import { shuffled } from '../../../core/random';
import { HOUR_MS } from '../../../core/time';
import type { RecommendationsQuery } from '../../../model/catalog/search';
import { RecommendationsSource } from '../../../model/catalog/search';
import type { EventObject } from '../../../model/media/EventObject';
import { isEvent } from '../../../model/media/guards';
import { CatalogEvent } from '../../../services/catalog/catalogEvents';
import { CustomerEvent } from '../../../services/customer/customerEvents';
import type { RecommendationsEngine } from './RecommendationsEngine';
import { MOST_GENERAL, MOST_SIMILAR } from './RecommendationsEngine';

const TAG = 'FakeEpgRecommendations';

const WINDOW_MS = 2 * HOUR_MS;
const LIFETIME_MS = HOUR_MS;
const MOST_CHANNELS = 12;

interface Entry {
  readonly events: readonly EventObject[];
  readonly timestamp: number;
}

/** By channel id. */
type Cache = Map<string, Entry>;

/** Recommends from the next two hours of the guide. */
export class FakeEpgRecommendations implements RecommendationsEngine {
  private cachedEvents: Cache = new Map();
  private readonly serviceListeners: Unsubscribe[] = [];
  private readonly modulesListeners = [
    MWModulesEmitterEvent.Reinitialized,
    MWModulesEmitterEvent.ReconnectListeners,
  ].map((event) => mw.modulesEmitter.on(event, () => this.connectListeners()));

  /** It is made at its first use, when the services that it listens to stand. */
  constructor() {
    this.connectListeners();
  }

  async getRecommendations({ sources, media }: RecommendationsQuery): Promise<EventObject[]> {
    if (sources.includes(RecommendationsSource.Vod)) {
      Log.error(TAG, 'FakeEpgRecommendationsEngine does not support vod recommendations!');
      return [];
    }
    if (!sources.includes(RecommendationsSource.Epg)) {
      Log.error(TAG, 'Source of recommendations not provided!');
      return [];
    }
    const cache = this.cachedEvents;
    return isEvent(media) ? loadSimilarRecommendations(cache, media) : loadGeneralRecommendations(cache);
  }

  clearCache(): void {
    // Replaced, not emptied: an answer that is still on its way lands in the old one.
    this.cachedEvents = new Map();
  }

  dispose(): void {
    for (const unsubscribe of [...this.modulesListeners, ...this.serviceListeners]) unsubscribe();
  }

  private connectListeners(): void {
    for (const unsubscribe of this.serviceListeners.splice(0)) unsubscribe();
    const clearCache = () => this.clearCache();
    this.serviceListeners.push(
      mw.catalog.on(CatalogEvent.ChannelsListRefreshed, clearCache),
      mw.customer.on(CustomerEvent.UILanguageChanged, clearCache),
      mw.customer.on(CustomerEvent.ProfileChangeFinished, clearCache),
    );
  }
}

async function loadSimilarRecommendations(cache: Cache, { id, channelId }: EventObject): Promise<EventObject[]> {
  Log.debug(TAG, 'Loading similar recommendations for event', id);
  const held = cache.get(channelId);
  if (!held || needsUpdate([held])) {
    Log.debug(TAG, 'Updating cached events used for similar recommendations');
    await updateCachedEvents(cache, channelId);
  }
  const entry = cache.get(channelId);
  if (!entry) {
    Log.warn(TAG, 'Failed to find event on channel', channelId, '- skipping from loading similar recommendations');
    return [];
  }
  const events = eventsLeftOf(entry);
  const similar = (mw.configuration.epgRecommendationsShuffled ? shuffled(events) : events).slice(0, MOST_SIMILAR);
  Log.debug(TAG, 'Loaded', similar.length, 'similar recommendations for event', id);
  return similar;
}

async function loadGeneralRecommendations(cache: Cache): Promise<EventObject[]> {
  Log.debug(TAG, 'Loading general recommendations');
  if (needsUpdate([...cache.values()])) {
    Log.debug(TAG, 'Updating cached events used for general recommendations');
    await updateCachedEvents(cache);
  }
  const general = shuffled([...cache.values()].flatMap(eventsLeftOf)).slice(0, MOST_GENERAL);
  Log.debug(TAG, 'Loaded', general.length, 'general recommendations');
  return general;
}

async function updateCachedEvents(cache: Cache, channelId?: string): Promise<void> {
  const lineUp = await mw.catalog.getChannels();
  const channels = channelId ? lineUp.filter(({ id }) => id === channelId) : lineUp.slice(0, MOST_CHANNELS);
  if (channelId && channels.length === 0) return Log.warn(TAG, 'Failed to find a channel with the given id', channelId);
  const timestamp = Date.now();
  const window = { startTime: new Date(timestamp), endTime: new Date(timestamp + WINDOW_MS) };
  for (const [id, events] of await mw.catalog.getEPG({ channels, ...window })) cache.set(id, { events, timestamp });
}

function needsUpdate(entries: readonly Entry[]): boolean {
  return (
    entries.flatMap(eventsLeftOf).length === 0 || entries.some(({ timestamp }) => Date.now() - timestamp >= LIFETIME_MS)
  );
}

function eventsLeftOf({ events }: Entry): EventObject[] {
  return events.filter((event) => !event.isPast);
}
