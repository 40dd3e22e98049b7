import { lastHousehold } from '../../backoffice/core/lastHousehold';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import type { Profile } from '../profile/Profile';

/** After each change of the profiles or their limits, since a session may end at any time. */
export function noteLimits({ isAnonymous, profiles }: { isAnonymous: boolean; profiles: readonly Profile[] }): void {
  if (isAnonymous) return;
  // Without the toggle, what is for adults is locked for everybody or for nobody, guests included.
  const { enabledProtectAdultContentToggle } = mw.configuration;
  const isLimited = ({ isPCEnabled, protectAdultContent }: Profile) =>
    isPCEnabled || (enabledProtectAdultContentToggle && protectAdultContent);
  lastHousehold
    .note(profiles.some(isLimited))
    .catch((error: unknown) => Log.error('Customer', 'The limits of the household are not noted', error));
}
