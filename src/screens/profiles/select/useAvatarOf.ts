import { useCallback, useSyncExternalStore } from 'react';
import type { Avatar } from '../../../model/account/Avatar';
import type { Profile } from '../../../services/profile/Profile';
import { ProfileEvent } from '../../../services/profile/profileEvents';

/** It may come after the profile, or be replaced. */
export function useAvatarOf(profile: Profile): Avatar | undefined {
  const subscribe = useCallback((onChange: () => void) => profile.on(ProfileEvent.AvatarChange, onChange), [profile]);
  return useSyncExternalStore(subscribe, () => profile.avatar);
}
