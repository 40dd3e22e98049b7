import { useRef } from 'react';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import type { Profile } from '../../../services/profile/Profile';
import { useDelayedLoading } from '../../../ui/foundation/hooks/useDelayedLoading';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { useUnmountEffect } from '../../../ui/foundation/hooks/useUnmountEffect';
import { FullscreenActivityIndicator } from '../../../ui/kit/loading/FullscreenActivityIndicator';
import { wasUnlockModalAborted } from '../parental/UnlockModalRejection';
import { useUnlockModal } from '../parental/useUnlockModal';
import { readProfileAgain } from './useFreshProfiles';

const SPINNER_AFTER_MS = 300;

/** Lets another viewer in, who may have to give a PIN. The screens of the former one go as soon as that is right. */
export function useProfileSwitch() {
  const { authorizeProfile, renderUnlockModal } = useUnlockModal();
  const { loading, startLoading, stopLoading } = useDelayedLoading(SPINNER_AFTER_MS);
  /** The switch that is under way. */
  const running = useRef<object>(undefined);
  const giveUp = useFunction(() => {
    running.current = undefined;
    stopLoading();
  });
  useUnmountEffect(giveUp);

  /** Answers whether the viewer has changed, or nothing where the list stays. The shell tells of a failure. */
  const switchProfile = useFunction(async (chosen: Profile): Promise<boolean | undefined> => {
    if (running.current) return undefined;
    const turn = {};
    running.current = turn;
    try {
      startLoading();
      const profile = chosen.isPinRequired ? chosen : await readProfileAgain(chosen);
      if (!profile || running.current !== turn) return undefined;
      stopLoading();
      const pin = profile.isPinRequired ? await authorizeProfile(profile) : '';
      // Where the PIN is the account's, it is right also for a profile that is gone by now.
      if (!mw.customer.getCachedProfileById(profile.id)) return undefined;
      await mw.customer.setCurrentProfile(profile, pin);
      return true;
    } catch (error) {
      if (!wasUnlockModalAborted(error)) Log.error('ProfileSelect', 'Error switching profile!', error);
      return false;
    } finally {
      if (running.current === turn) giveUp();
    }
  });
  return {
    switchProfile,
    renderPopup: () => (loading ? <FullscreenActivityIndicator visible onClose={giveUp} /> : renderUnlockModal()),
  };
}
