import { useRef } from 'react';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import type { Profile } from '../../../services/profile/Profile';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { wasUnlockModalAborted } from '../parental/UnlockModalRejection';
import { useUnlockModal } from '../parental/useUnlockModal';
import { readProfileAgain } from './useFreshProfiles';

/** Lets another viewer in, who may have to give a PIN. The screens of the former one go as soon as that is right. */
export function useProfileSwitch() {
  const { authorizeProfile, renderUnlockModal } = useUnlockModal();
  const isSwitching = useRef(false);

  /** Answers whether the viewer has changed, or nothing to a second press. The shell tells of a failure. */
  const switchProfile = useFunction(async (chosen: Profile): Promise<boolean | undefined> => {
    if (isSwitching.current) return undefined;
    isSwitching.current = true;
    try {
      const profile = chosen.isPinRequired ? chosen : await readProfileAgain(chosen);
      const pin = profile.isPinRequired ? await authorizeProfile(profile) : '';
      await mw.customer.setCurrentProfile(profile, pin);
      return true;
    } catch (error) {
      if (!wasUnlockModalAborted(error)) Log.error('ProfileSelect', 'Error switching profile!', error);
      return false;
    } finally {
      isSwitching.current = false;
    }
  });
  return { switchProfile, renderUnlockModal };
}
