import { isUnreachableError } from '../../backoffice/core/errorKinds';
import { addHours, startOfHalfHour } from '../../core/dates';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { SECOND_MS } from '../../core/time';
import { waitAtMost } from '../../core/timers';
import { channelIndex } from '../../model/catalog/channelIndex';
import type { ChannelObject } from '../../model/media/ChannelObject';
import { platformServices } from '../../platform/platformServices';
import type { Catalog } from '../catalog/Catalog';
import { CacheType } from '../catalog/catalogEvents';
import type { Profile } from '../profile/Profile';
import { isPCPropertyChanged } from '../profile/profileProperties';
import type { RefreshedData } from './customerEvents';

const TAG = 'Customer';

/** A list that takes longer tells its listeners when it has come. */
const LISTS_PATIENCE_MS = 1.5 * SECOND_MS;

/** About what the guide's first screen shows. */
const PRELOAD = { channelsEachWay: 5, hours: 2 };

export interface RefreshOptions {
  readonly refreshWatchlist: boolean;
  readonly refreshContinueWatching: boolean;
  readonly refreshFavoriteChannels: boolean;
  readonly refreshRecentlyWatchedChannels: boolean;
  readonly refreshRecentRecordings: boolean;
}

export const REFRESH_ALL: RefreshOptions = {
  refreshWatchlist: true,
  refreshContinueWatching: true,
  refreshFavoriteChannels: true,
  refreshRecentlyWatchedChannels: true,
  refreshRecentRecordings: true,
};

/** Without channels the two lists of channels would come out empty; the channel list refreshes them when it comes. */
export function toRefreshedData(options: RefreshOptions, hasChannels: boolean): RefreshedData {
  return {
    watchlist: options.refreshWatchlist,
    continueWatching: options.refreshContinueWatching,
    favoriteChannels: options.refreshFavoriteChannels && hasChannels,
    recentlyWatchedChannels: options.refreshRecentlyWatchedChannels && hasChannels,
    recentRecordings: options.refreshRecentRecordings,
  };
}

export async function stopMainPlayer(): Promise<void> {
  Log.info(TAG, 'Stopping main player');
  const { cast } = platformServices;
  const stopCast = () => cast?.stop().catch((error) => Log.warn(TAG, 'Stopping the cast failed', error));
  await Promise.all([mw.players.main.stop(), cast?.isChromecastSupported() && stopCast()]);
}

/** The channels load beside the lists, since the start would wait for them next. */
export async function loadFirstProfile(profile: Profile): Promise<void> {
  const { catalog } = mw;
  const lists = refreshLists(profile, toRefreshedData(REFRESH_ALL, catalog.hasChannels()));
  const [channels] = await Promise.all([fetchFirstChannels(catalog), waitAtMost(LISTS_PATIENCE_MS, lists)]);
  const lastPlayed = await catalog.getLastPlayedChannel().catch((error) => {
    Log.warn(TAG, 'initializeState: failed to get last played channel', error);
  });
  if (lastPlayed) preloadGuide(catalog, channels, channelIndex(lastPlayed.id, channels));
}

export async function loadNextProfile(profile: Profile): Promise<void> {
  await refreshProfileRelatedCaches();
  await waitAtMost(LISTS_PATIENCE_MS, profile.refresh());
}

/** For the new object of the same viewer. Never rejects. */
export async function loadRefreshedProfile(to: Profile, from: Profile, wanted: RefreshedData): Promise<void> {
  await Promise.allSettled([isPCPropertyChanged(to, from) ? loadNextProfile(to) : refreshLists(to, wanted)]);
}

/** The favourites have no words or locks but those of their channels. */
export async function forceListsRefresh(profile: Profile | null): Promise<void> {
  await Promise.all([
    profile?.refreshWatchlist({ force: true }),
    profile?.refreshContinueWatchingList(true),
    profile?.refreshRecentlyWatchedChannels(true),
    profile?.refreshRecentRecordings(true),
  ]);
}

/** Channels that are out of reach are asked for again within seconds, so the start goes on without them. */
async function fetchFirstChannels(catalog: Catalog): Promise<readonly ChannelObject[]> {
  try {
    return await catalog.getAllChannels();
  } catch (error) {
    if (!isUnreachableError(error)) throw error;
    Log.warn(TAG, 'Starting without channels', error);
    return [];
  }
}

async function refreshProfileRelatedCaches(): Promise<void> {
  const { catalog } = mw;
  await catalog.refreshCache(CacheType.Channels, CacheType.Content);
  catalog.refreshCache(CacheType.EPG).catch((error) => Log.error(TAG, 'Error refreshing EPG cache:', error));
}

async function refreshLists(profile: Profile, wanted: RefreshedData): Promise<void> {
  await Promise.all([
    wanted.watchlist && profile.refreshWatchlist(),
    wanted.continueWatching && profile.refreshContinueWatchingList(),
    wanted.favoriteChannels && profile.refreshFavoriteChannels(),
    wanted.recentlyWatchedChannels && profile.refreshRecentlyWatchedChannels(),
    wanted.recentRecordings && profile.refreshRecentRecordings(),
  ]);
}

/** Around the channel that playback will start on. Nothing on the first screen needs it, so nobody waits for it. */
function preloadGuide(catalog: Catalog, allChannels: readonly ChannelObject[], row: number): void {
  const channels = allChannels.slice(Math.max(0, row - PRELOAD.channelsEachWay), row + PRELOAD.channelsEachWay + 1);
  const startTime = startOfHalfHour(new Date());
  catalog
    .refreshCache({ cacheType: CacheType.EPG, channels, startTime, endTime: addHours(startTime, PRELOAD.hours) })
    .catch((error) => Log.error(TAG, 'Error refreshing EPG cache:', error));
}
