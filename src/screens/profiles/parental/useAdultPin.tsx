import type { ReactNode } from 'react';
import { useState } from 'react';
import { mw } from '../../../core/mw';
import type { Profile } from '../../../services/profile/Profile';
import { isOpenToChild } from '../../../ui/frame/settings/SettingsPinProtection';
import { CreatePinPopup } from '../pin/CreatePinPopup';
import { lacksPin } from '../pin/lacksPin';
import { storePin } from '../pin/storePin';
import { isAdult } from '../select/profileChoices';
import { hasAccountPin } from './pinRequest';
import { useUnlockModal } from './useUnlockModal';

interface AdultPin {
  /**
   * Rejects when no adult's PIN is given, with an `UnlockModalRejection` where it was asked. A viewer who has none yet
   * chooses it first: a profile without a PIN refuses every one. Of no use is a child's where the account has one.
   */
  readonly askForPin: () => Promise<void>;
  /** Its place is anywhere in the tree of whoever asks. */
  readonly question: ReactNode;
}

export function useAdultPin(): AdultPin {
  const { authorizeOwner, authorizeWithAdultProfile, renderUnlockModal } = useUnlockModal();
  const creation = usePinCreation();
  const askForPin = async () => {
    const viewer = mw.customer.currentProfile;
    if (viewer && (isAdult(viewer) || !hasAccountPin()) && (await lacksPin(viewer))) {
      if (isOpenToChild(viewer)) await authorizeOwner();
      await creation.create(viewer);
      if (isAdult(viewer)) return;
    }
    await authorizeWithAdultProfile();
  };
  return {
    askForPin,
    question: (
      <>
        {renderUnlockModal()}
        {creation.popup}
      </>
    ),
  };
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
