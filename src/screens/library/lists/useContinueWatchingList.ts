import { compareArrays } from '../../../core/lists';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { ProfileEvent } from '../../../services/profile/profileEvents';
import { useAsyncRequest } from '../../../ui/foundation/hooks/useAsyncRequest';
import { useForceUpdate } from '../../../ui/foundation/hooks/useForceUpdate';
import { profileFeed } from '../../../ui/foundation/mwHooks/profileFeed';
import { useCurrentProfile } from '../../../ui/foundation/mwHooks/useCurrentProfile';
import { useMirror } from '../../../ui/foundation/mwHooks/useMirror';

const listChanges = profileFeed(ProfileEvent.ContinueWatchingChange);

/** All of what the viewer has begun. The part that the home screen shows is there at once. */
export function useContinueWatchingList() {
  const profile = useCurrentProfile();
  const items = useMirror(listChanges, () => mw.customer.currentProfile?.continueWatchingList ?? [], {
    areEqual: compareArrays,
  });
  const { forceUpdate: retry, forceUpdateState } = useForceUpdate();
  const { isLoading, error } = useAsyncRequest(async () => {
    try {
      await profile?.getFullContinueWatchingList();
    } catch (reason) {
      Log.error('ContinueWatching', 'Error loading full continue watching list', reason);
      throw reason;
    }
  }, [profile, forceUpdateState]);
  return { items, isLoading, hasFailed: error !== undefined && items.length === 0, retry };
}
