import { useState } from 'react';
import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import { PinState } from '../../../model/account/profile';
import type { Profile } from '../../../services/profile/Profile';
import { useCurrentProfile } from '../../../ui/foundation/mwHooks/useCurrentProfile';
import { MessagePopup } from '../../../ui/kit/modal/MessagePopup';
import { PortalLayerPriority } from '../../../ui/kit/modal/portals/PortalLayerPriority';
import { PinResetHandler } from '../pin/PinResetHandler';
import { UnlockPinKeyboard } from '../pin/UnlockPinKeyboard';
import { ProfileChooser } from '../select/ProfileChooser';
import type { PinRequest } from './pinRequest';
import { findPinOwner, hasAccountPin } from './pinRequest';

interface Props extends PinRequest {
  /** What else the PIN does. */
  readonly message?: string;
  readonly onClose: () => void;
  readonly onSuccess: (pin: string) => void;
}

/** Finds out whose PIN is asked, asks for it, and helps who has forgotten it. */
export function UnlockModal({ message, onClose, onSuccess, ...request }: Props) {
  const { t } = useTranslation();
  const current = useCurrentProfile();
  const [chosen, setChosen] = useState<Profile | null>(null);
  const [isResetShown, setIsResetShown] = useState(false);
  const accountOwner = hasAccountPin() ? mw.customer.mainProfile : null;
  const asked = accountOwner ?? chosen ?? findPinOwner(request, current);

  if (!asked) {
    return (
      <ProfileChooser
        title={t('unlock.selectAdultProfile')}
        profilesType={request.type === 'adult' ? 'adult' : undefined}
        markCurrent={false}
        initialFocusStrategy="first"
        layerPriority={PortalLayerPriority.ModalHigh}
        onSelect={(id) => setChosen(mw.customer.getCachedProfileById(id))}
        onClose={onClose}
      />
    );
  }

  if (isResetShown) {
    return <PinResetHandler selectedProfile={asked} closePopup={() => setIsResetShown(false)} closeModal={onClose} />;
  }

  const { mainProfile } = mw.customer;
  const substitute = !asked.isMain && asked.pinState === PinState.ProfilePinNotSet ? mainProfile : undefined;
  if (substitute && substitute.pinState !== PinState.ProfilePinNotSet) {
    return (
      <MessagePopup
        visible
        layerPriority={PortalLayerPriority.ModalHigh}
        title={t('unlock.profilePinNotSet')}
        message={t('unlock.profilePinNotSetDescription')}
        positiveLabel={t('common.continue')}
        onPositive={() => setChosen(substitute)}
        onNegative={onClose}
        onModalClose={onClose}
      />
    );
  }
  return (
    <UnlockPinKeyboard
      selectedProfile={substitute ?? asked}
      message={message}
      customTitle={hasAccountPin() ? t('unlock.enterAccountPin') : undefined}
      maxTries={hasAccountPin() ? Number.POSITIVE_INFINITY : undefined}
      onClose={onClose}
      onSuccess={onSuccess}
      onMaxTriesReached={() => setIsResetShown(true)}
    />
  );
}
