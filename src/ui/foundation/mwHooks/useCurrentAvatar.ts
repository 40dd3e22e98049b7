import { mw } from '../../../core/mw';
import type { Avatar } from '../../../model/account/Avatar';
import { ProfileEvent } from '../../../services/profile/profileEvents';
import { profileFeed } from './profileFeed';
import { useMirror } from './useMirror';

const avatarChanges = profileFeed(ProfileEvent.AvatarChange);

export function useCurrentAvatar(): Avatar | null {
  return useMirror(avatarChanges, () => mw.customer.currentProfile?.avatar ?? null);
}
