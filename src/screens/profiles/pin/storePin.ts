import { hasNoPin } from '../../../model/account/hasNoPin';
import { PinState } from '../../../model/account/profile';
import type { Profile } from '../../../services/profile/Profile';

/** Nobody is asked for a first PIN before the viewer wants that, too. */
export async function storePin(profile: Profile, pin: string): Promise<void> {
  const isFirst = hasNoPin(profile);
  await profile.setPin(pin);
  if (isFirst) await profile.setModifiableProperty('pinState', PinState.ProfilePinNotRequired);
}
