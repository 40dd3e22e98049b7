import { mw } from '../../../core/mw';
import type { ProfileEvent } from '../../../services/profile/profileEvents';
import { profileChanges } from './useCurrentProfile';
import type { Feed } from './useMirror';

/** Calls back on an event of whichever profile is current, and when that may have become another. */
export function profileFeed(event: ProfileEvent): Feed {
  return (listener) => {
    const subscribe = () => mw.customer.currentProfile?.on(event, () => listener());
    let leaveProfile = subscribe();
    const leaveCustomer = profileChanges(() => {
      leaveProfile?.();
      leaveProfile = subscribe();
      listener();
    });
    return () => {
      leaveProfile?.();
      leaveCustomer();
    };
  };
}
