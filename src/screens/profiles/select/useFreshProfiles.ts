import { useEffect } from 'react';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { SECOND_MS } from '../../../core/time';
import { waitAtMost } from '../../../core/timers';
import { isViewerDeleted } from '../../../services/customer/isViewerDeleted';
import type { Profile } from '../../../services/profile/Profile';
import type { ProfilesListOptions } from '../../../ui/foundation/mwHooks/useProfilesList';
import { useProfilesList } from '../../../ui/foundation/mwHooks/useProfilesList';
import { useIsScreenFocused } from '../../../ui/foundation/navigation/useIsScreenFocused';

/** An outage keeps nobody out. */
const LONGEST_WAIT_MS = 3 * SECOND_MS;

/** Who may watch is all that has to be known anew: the lists of the present viewer stay as they are. */
const WITHOUT_LISTS = {
  refreshWatchlist: false,
  refreshContinueWatching: false,
  refreshFavoriteChannels: false,
  refreshRecentlyWatchedChannels: false,
  refreshRecentRecordings: false,
};

let latestRefresh = Promise.resolve();

/** A parent may have protected it on a phone since the list was read, or deleted it, in which case there is none. */
export async function readProfileAgain(profile: Profile): Promise<Profile | null> {
  await waitAtMost(LONGEST_WAIT_MS, latestRefresh);
  return mw.customer.getCachedProfileById(profile.id);
}

/** The known profiles, and soon those that have been added or changed elsewhere. */
export function useFreshProfiles(options: ProfilesListOptions = {}, isRefreshWanted = true) {
  const { isScreenFocused } = useIsScreenFocused();
  useEffect(() => {
    if (isRefreshWanted && isScreenFocused) {
      refresh().catch((error) => Log.error('useFreshProfiles', 'Leaving a deleted profile failed', error));
    }
  }, [isRefreshWanted, isScreenFocused]);
  return useProfilesList(options);
}

async function refresh(): Promise<void> {
  const { customer } = mw;
  latestRefresh = customer.refreshProfiles(WITHOUT_LISTS);
  await latestRefresh;
  if (isViewerDeleted(customer)) await customer.setCurrentProfile(null);
}
