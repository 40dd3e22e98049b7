import { useEffect } from 'react';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import type { ProfilesListOptions } from '../../../ui/foundation/mwHooks/useProfilesList';
import { useProfilesList } from '../../../ui/foundation/mwHooks/useProfilesList';
import { useIsScreenFocused } from '../../../ui/foundation/navigation/useIsScreenFocused';

/** Who may watch is all that has to be known anew: the lists of the present viewer stay as they are. */
const WITHOUT_LISTS = {
  refreshWatchlist: false,
  refreshContinueWatching: false,
  refreshFavoriteChannels: false,
  refreshRecentlyWatchedChannels: false,
  refreshRecentRecordings: false,
};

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
  await customer.refreshProfiles(WITHOUT_LISTS);
  const { currentProfile } = customer;
  // Deleted on another device: nothing that its viewer does is kept any more, so somebody else has to be chosen.
  if (currentProfile && !customer.getCachedProfileById(currentProfile.id)) await customer.setCurrentProfile(null);
}
