import { mw } from '../../../core/mw';
import { ProfileEvent } from '../../../services/profile/profileEvents';
import { profileFeed } from './profileFeed';
import { useMirror } from './useMirror';

const pauseChanges = profileFeed(ProfileEvent.PCTemporarilyDisabledChange);

/** Whether parental control is paused for the current profile. */
export function usePCTemporarilyDisabled() {
  const pcTemporarilyDisabled = useMirror(
    pauseChanges,
    () => mw.customer.currentProfile?.pcTemporarilyDisabled ?? false,
  );
  return { pcTemporarilyDisabled, togglePCTemporarilyDisabled };
}

function togglePCTemporarilyDisabled(): void {
  const profile = mw.customer.currentProfile;
  profile?.setPCTemporarilyDisabled(!profile.pcTemporarilyDisabled);
}
