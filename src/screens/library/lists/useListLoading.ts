import { Log } from '../../../core/log';
import type { MediaObject } from '../../../model/media/MediaObject';
import type { Profile } from '../../../services/profile/Profile';
import { useAsyncRequest } from '../../../ui/foundation/hooks/useAsyncRequest';
import { useForceUpdate } from '../../../ui/foundation/hooks/useForceUpdate';
import { useCurrentProfile } from '../../../ui/foundation/mwHooks/useCurrentProfile';

/** Has a profile's list completed, of which `items` are at hand. */
export function useListLoading(items: readonly MediaObject[], load: (profile: Profile) => Promise<unknown>) {
  const profile = useCurrentProfile();
  const { forceUpdate: retry, forceUpdateState } = useForceUpdate();
  const { isLoading, error } = useAsyncRequest(async () => {
    try {
      if (profile) await load(profile);
    } catch (reason) {
      Log.error('ViewerList', 'Error loading the full list', reason);
      throw reason;
    }
  }, [profile, forceUpdateState]);
  return { isLoading, hasFailed: error !== undefined && items.length === 0, retry };
}
