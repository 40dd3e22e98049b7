import type { Unsubscribe } from '../../core/EventEmitter';
import { Log } from '../../core/log';
import { SpecialFilter } from '../../model/catalog/ContentFilter';
import type { Profile } from '../profile/Profile';
import { ProfileEvent } from '../profile/profileEvents';
import type { ContentCache } from './ContentCache';

const TAG = 'Catalog';

const PROFILE_LISTS = {
  [ProfileEvent.WatchListChange]: { name: 'WatchList', filter: SpecialFilter.WatchList },
  [ProfileEvent.ContinueWatchingChange]: { name: 'Continue Watching', filter: SpecialFilter.ContinueWatching },
  [ProfileEvent.RecentlyWatchedChannelsChange]: {
    name: 'Recently watched channels',
    filter: SpecialFilter.RecentlyWatchedChannels,
  },
  [ProfileEvent.RecentRecordingsChange]: { name: 'Recent recordings', filter: SpecialFilter.RecentlyRecorded },
  [ProfileEvent.FavoriteChannelsChange]: { name: 'Favorite channels', filter: SpecialFilter.FavoriteChannels },
};

export type ListEvent = keyof typeof PROFILE_LISTS;

const LIST_EVENTS = Object.keys(PROFILE_LISTS) as ListEvent[];

/** The event by which a profile tells that the content of this filter has changed. */
export function findListEvent(filter: string): ListEvent | undefined {
  return LIST_EVENTS.find((change) => PROFILE_LISTS[change].filter === filter);
}

export function dropProfileList(cache: ContentCache, change: ListEvent): void {
  const { name, filter } = PROFILE_LISTS[change];
  Log.debug(TAG, `${name} changed - removing items from ContentCache`);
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
