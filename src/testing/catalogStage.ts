import { onTestFinished, vi } from 'vitest';
import { Configuration } from '../app/config/Configuration';
import type { BackOfficeAdapter } from '../backoffice/core/BackOfficeAdapter';
import { EventEmitter } from '../core/EventEmitter';
import { loadAllLaterCode } from '../core/loadCode';
import { HOUR_MS } from '../core/time';
import type { ContentFilter } from '../model/catalog/ContentFilter';
import { ChannelObject } from '../model/media/ChannelObject';
import { EventObject } from '../model/media/EventObject';
import type { MediaObject } from '../model/media/MediaObject';
import { bindFakePlatform } from '../platform/fake/fakePlatform';
import { NO_VIEW } from '../platform/nativePlayer';
import type { Player } from '../playback/Player';
import { Catalog } from '../services/catalog/Catalog';
import type { CustomerEvents } from '../services/customer/customerEvents';
import { ChannelListType } from '../services/profile/channelList';
import type { Profile } from '../services/profile/Profile';
import { bindFakeAdapters } from './fakeAdapters';
import { bindFakeMiddleware } from './fakeMiddleware';
import { bindFakeModelContext } from './fakeModelContext';

export const NOON_MS = new Date(2025, 5, 10, 12).getTime();

export const idsOf = (items: readonly MediaObject[] = []) => items.map(({ id }) => id);

// Loading takes real time, which a fake clock doesn't give.
await loadAllLaterCode();

export function channelOf(id: string, fields: Partial<ChannelObject> = {}): ChannelObject {
  return Object.assign(new ChannelObject(id, id, id, 1), fields);
}

/** An hour on "news", by default from noon. */
export function hourOf(id: string, fields: Partial<EventObject> = {}, startMs = NOON_MS): EventObject {
  return Object.assign(
    new EventObject(id, id, undefined, new Date(startMs), new Date(startMs + HOUR_MS), 'news'),
    fields,
  );
}

export function filterOf(value: string, fields: Partial<ContentFilter> = {}): ContentFilter {
  return { value, isSpecial: false, isPersonal: false, cacheTimeInMinutes: 5, ...fields };
}

/** Has only what the catalogue asks of a profile. */
export function profileOf(id: string, fields: Partial<Profile> = {}): Profile {
  let lastPlayedId: string | undefined;
  const basics: Partial<Profile> = {
    id,
    continueWatchingList: [],
    joinPlace: () => {},
    refreshFavoriteChannels: async () => {},
    refreshRecentlyWatchedChannels: async () => {},
    getCurrentChannelList: async () => ({ type: ChannelListType.All }),
    getLastPlayedChannelId: async () => lastPlayedId,
    setLastPlayedChannelId: async (channelId) => {
      lastPlayedId = channelId;
    },
  };
  return Object.assign(new EventEmitter(), basics, fields) as Profile;
}

class StageCustomer extends EventEmitter<CustomerEvents> {
  currentProfile = profileOf('parent');
  getCurrentProfile = () => this.currentProfile;
}

/** A real catalogue at noon, over a back office that has these operations and otherwise the one channel "news". */
export function setCatalogStage(bo: Partial<BackOfficeAdapter> = {}, settings: Partial<Configuration> = {}) {
  vi.useFakeTimers({ now: NOON_MS });
  bindFakePlatform();
  const configuration = new Configuration();
  for (const [name, value] of Object.entries(settings)) Object.defineProperty(configuration, name, { value });
  const catalog = new Catalog();
  const customer = new StageCustomer();
  const player: Partial<Player> = {
    getCurrentMedia: () => undefined,
    getPlayerViewId: () => NO_VIEW,
    isAwaitingPicture: () => false,
  };
  bindFakeAdapters({
    getEntitledProducts: async () => [],
    getChannels: async () => [channelOf('news')],
    getConsentList: async () => [],
    getConsentInfoList: async () => [],
    ...bo,
  });
  const inactivityMonitor = { lastKeyTimeMs: 0 };
  const players = { inUse: { main: player as Player } };
  bindFakeMiddleware({ catalog, customer, configuration, inactivityMonitor, players });
  bindFakeModelContext({
    catalog: { entitledProducts: catalog.entitledProducts, getChannelById: (id) => catalog.getChannelById(id) },
    configuration: { keepStatesOfRecordings: false },
    nowMs: () => Date.now(),
  });
  catalog.addCustomerEventListeners(customer);
  onTestFinished(() => {
    catalog.uninitialize();
    vi.useRealTimers();
  });
  return { catalog, customer, player };
}
