import type { ReactNode } from 'react';
import { useState } from 'react';
import { mw } from '../../../core/mw';
import { hasNoPin } from '../../../model/account/hasNoPin';
import type { Profile } from '../../../services/profile/Profile';
import { isOpenToChild } from '../../../ui/frame/settings/SettingsPinProtection';
import { FullscreenActivityIndicator } from '../../../ui/kit/loading/FullscreenActivityIndicator';
import { CreatePinPopup } from '../pin/CreatePinPopup';
import { lacksPin } from '../pin/lacksPin';
import { storePin } from '../pin/storePin';
import { isAdult } from '../select/profileChoices';
import { hasAccountPin } from './pinRequest';
import { UnlockModalRejection, UnlockModalRejectionReason } from './UnlockModalRejection';
import { useUnlockModal } from './useUnlockModal';

interface AdultPin {
  /**
   * Rejects when no adult's PIN is given, with an `UnlockModalRejection` where it was asked. A viewer who has none yet
   * chooses it first: a profile without a PIN refuses every one. Of no use is a child's where the account has one.
   */
  readonly askForPin: () => Promise<void>;
  /**
   * Whether the profile still has no PIN. The back office may take its time: rejects as a request for a PIN does when the
   * viewer turns back meanwhile.
   */
  readonly checkForPin: (profile: Profile) => Promise<boolean>;
  /** Its place is anywhere in the tree of whoever asks. */
  readonly question: ReactNode;
}

export function useAdultPin(): AdultPin {
  const { authorizeOwner, authorizeWithAdultProfile, renderUnlockModal } = useUnlockModal();
  const { checkForPin, spinner } = usePinCheck();
  const creation = usePinCreation();
  const askForPin = async () => {
    const viewer = mw.customer.currentProfile;
    if (viewer && (isAdult(viewer) || !hasAccountPin()) && (await checkForPin(viewer))) {
      if (isOpenToChild(viewer)) await authorizeOwner();
      await creation.create(viewer);
      if (isAdult(viewer)) return;
    }
    await authorizeWithAdultProfile();
  };
  return {
    askForPin,
    checkForPin,
    question: (
      <>
        {spinner}
        {renderUnlockModal()}
        {creation.popup}
      </>
    ),
  };
}

function usePinCheck() {
  const [turnBack, setTurnBack] = useState<() => void>();
  const checkForPin = async (profile: Profile) => {
    if (!hasNoPin(profile)) return false;
    const turnedBack = new Promise<never>((_, reject) => {
      setTurnBack(() => () => reject(new UnlockModalRejection(UnlockModalRejectionReason.Close)));
    });
    return Promise.race([lacksPin(profile), turnedBack]).finally(() => setTurnBack(undefined));
  };
  return { checkForPin, spinner: turnBack && <FullscreenActivityIndicator visible onClose={turnBack} /> };
}

interface Creation {
  readonly profile: Profile;
  readonly onDone: () => void;
  readonly onCancel: () => void;
}

/** Has a viewer without a PIN choose one, and rejects when they don't. */
function usePinCreation() {
  const [creation, setCreation] = useState<Creation>();
  const create = (profile: Profile) =>
    new Promise<void>((resolve, reject) => {
      setCreation({ profile, onDone: resolve, onCancel: () => reject(new Error('No PIN was chosen')) });
    }).finally(() => setCreation(undefined));
  const store = async (pin: string) => {
    if (!creation) return;
    await storePin(creation.profile, pin);
    creation.onDone();
  };
  const popup = creation && <CreatePinPopup visible withPrompt onCreatePin={store} onCancel={creation.onCancel} />;
  return { create, popup };
}
