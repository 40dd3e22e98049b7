import { boProxy } from '../../../backoffice/core/boProxy';
import { hasNoPin } from '../../../model/account/hasNoPin';
import type { Profile } from '../../../services/profile/Profile';

/** Whether nobody has chosen one of its own yet. Another device may have got it since the profile was read. */
export async function lacksPin(profile: Profile): Promise<boolean> {
  if (!hasNoPin(profile)) return false;
  const { pinState = profile.pinState } = await boProxy.bo.getProfile(profile.id);
  profile.setProperty('pinState', pinState);
  return hasNoPin(profile);
}
