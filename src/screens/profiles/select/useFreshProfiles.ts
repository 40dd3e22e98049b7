import { mw } from '../../../core/mw';
import { useEffectOnce } from '../../../ui/foundation/hooks/useEffectOnce';
import type { ProfilesListOptions } from '../../../ui/foundation/mwHooks/useProfilesList';
import { useProfilesList } from '../../../ui/foundation/mwHooks/useProfilesList';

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
  useEffectOnce(() => {
    if (isRefreshWanted) void mw.customer.refreshProfiles(WITHOUT_LISTS);
  });
  return useProfilesList(options);
}
