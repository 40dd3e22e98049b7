import { useEffect } from 'react';
import { Log } from '../../../core/log';
import type { MediaObject } from '../../../model/media/MediaObject';
import type { Profile } from '../../../services/profile/Profile';
import { useAsyncRequest } from '../../../ui/foundation/hooks/useAsyncRequest';
import { useForceUpdate } from '../../../ui/foundation/hooks/useForceUpdate';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { useCurrentProfile } from '../../../ui/foundation/mwHooks/useCurrentProfile';
import { useIsScreenFocused } from '../../../ui/foundation/navigation/useIsScreenFocused';

interface ListRequests {
  readonly load: (profile: Profile) => Promise<unknown>;
  /** Never rejects. */
  readonly refresh: (profile: Profile) => Promise<void>;
}

/** Has a profile's list completed, of which `items` are at hand. */
export function useListLoading(items: readonly MediaObject[], { load, ...requests }: ListRequests) {
  const profile = useCurrentProfile();
  const { isScreenFocused } = useIsScreenFocused();
  const refresh = useFunction(requests.refresh);
  // Another device may have changed it.
  useEffect(() => {
    if (profile && isScreenFocused) void refresh(profile);
  }, [profile, isScreenFocused, refresh]);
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
