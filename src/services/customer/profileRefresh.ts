import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { SECOND_MS } from '../../core/time';
import { waitAtMost } from '../../core/timers';
import { CacheType } from '../catalog/catalogEvents';
import type { Profile } from '../profile/Profile';
import { isPCPropertyChanged } from '../profile/profileProperties';
import type { RefreshedData } from './customerEvents';

const TAG = 'Customer';

/** For what a viewer can do without. A list or an avatar that takes longer tells its listeners when it has come. */
export const PATIENCE_MS = 1.5 * SECOND_MS;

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

export async function loadNextProfile(profile: Profile): Promise<void> {
  await refreshProfileRelatedCaches();
  await waitAtMost(PATIENCE_MS, profile.refresh());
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

async function refreshProfileRelatedCaches(): Promise<void> {
  const { catalog } = mw;
  await catalog.refreshCache(CacheType.Channels, CacheType.Content);
  catalog.refreshCache(CacheType.EPG).catch((error) => Log.error(TAG, 'Error refreshing EPG cache:', error));
}

/** Never rejects, and never takes long. */
export async function refreshLists(profile: Profile, wanted: RefreshedData): Promise<void> {
  const refreshes = [
    wanted.watchlist && profile.refreshWatchlist(),
    wanted.continueWatching && profile.refreshContinueWatchingList(),
    wanted.favoriteChannels && profile.refreshFavoriteChannels(),
    wanted.recentlyWatchedChannels && profile.refreshRecentlyWatchedChannels(),
    wanted.recentRecordings && profile.refreshRecentRecordings(),
  ];
  const logFailure = (error: unknown) => Log.error(TAG, 'Error refreshing profile data:', error);
  await waitAtMost(PATIENCE_MS, Promise.all(refreshes.map((refresh) => Promise.resolve(refresh).catch(logFailure))));
}
