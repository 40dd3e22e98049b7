import type { Unsubscribe } from '../../core/EventEmitter';
import { Log } from '../../core/log';
import { SpecialFilter } from '../../model/catalog/ContentFilter';
import type { Profile } from '../profile/Profile';
import { ProfileEvent } from '../profile/profileEvents';
import type { ContentCache } from './ContentCache';

const TAG = 'Catalog';

const PROFILE_LISTS = {
  [ProfileEvent.WatchListChange]: {
    filter: SpecialFilter.WatchList,
    message: 'WatchList changed - removing WatchList items from ContentCache',
  },
  [ProfileEvent.ContinueWatchingChange]: {
    filter: SpecialFilter.ContinueWatching,
    message: 'Continue Watching changed - removing items from ContentCache',
  },
  [ProfileEvent.RecentlyWatchedChannelsChange]: {
    filter: SpecialFilter.RecentlyWatchedChannels,
    message: 'Recently watched channels changed - removing items from ContentCache',
  },
  [ProfileEvent.RecentRecordingsChange]: {
    filter: SpecialFilter.RecentlyRecorded,
    message: 'Recent recordings changed - removing items from ContentCache',
  },
  [ProfileEvent.FavoriteChannelsChange]: {
    filter: SpecialFilter.FavoriteChannels,
    message: 'Favorite channels changed - removing items from ContentCache',
  },
};

export type ListEvent = keyof typeof PROFILE_LISTS;

const LIST_EVENTS = Object.keys(PROFILE_LISTS) as ListEvent[];

/** The event by which a profile tells that the content of this filter has changed. */
export function findListEvent(filter: string): ListEvent | undefined {
  return LIST_EVENTS.find((change) => PROFILE_LISTS[change].filter === filter);
}

export function dropProfileList(cache: ContentCache, change: ListEvent): void {
  const { filter, message } = PROFILE_LISTS[change];
  Log.debug(TAG, message);
  cache.removeSpecialContent(filter);
}

/** Drops each of the profile's lists whenever it changes, and now: it may have changed while nobody listened. */
export function followProfileLists(cache: ContentCache, profile: Profile): Unsubscribe {
  const listeners = LIST_EVENTS.map((change) => {
    cache.removeSpecialContent(PROFILE_LISTS[change].filter);
    return profile.on(change, () => dropProfileList(cache, change));
  });
  return () => {
    for (const unsubscribe of listeners) unsubscribe();
  };
}

export function dropOwnedAssets(cache: ContentCache): void {
  Log.debug(TAG, 'Owned assets changed - removing owned assets from ContentCache');
  cache.removeSpecialContent(SpecialFilter.RentedAssets);
  cache.removeSpecialContent(SpecialFilter.BoughtAssets);
  cache.removeSpecialContent(SpecialFilter.BoughtAndRentedAssets);
}
