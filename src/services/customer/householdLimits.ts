import { lastHousehold } from '../../backoffice/core/profiles/lastHousehold';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import type { Profile } from '../profile/Profile';

/** Whether a new profile, or a guest, could watch what somebody in the household may not. */
export function hasLimits(profiles: readonly Profile[]): boolean {
  // Without the toggle, what is for adults is locked for everybody or for nobody.
  const { enabledProtectAdultContentToggle } = mw.configuration;
  return profiles.some(
    ({ isPCEnabled, protectAdultContent }) => isPCEnabled || (enabledProtectAdultContentToggle && protectAdultContent),
  );
}

/** After each change of the profiles or their limits, since a session may end at any time. */
export function noteLimits({ isAnonymous, profiles }: { isAnonymous: boolean; profiles: readonly Profile[] }): void {
  if (isAnonymous) return;
  lastHousehold
    .note(hasLimits(profiles))
    .catch((error: unknown) => Log.error('Customer', 'The limits of the household are not noted', error));
}
