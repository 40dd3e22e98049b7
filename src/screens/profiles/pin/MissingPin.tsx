import { useTranslation } from '../../../i18n/useTranslation';
import type { Profile } from '../../../services/profile/Profile';
import { useCurrentProfile } from '../../../ui/foundation/mwHooks/useCurrentProfile';
import { MessagePopup } from '../../../ui/kit/modal/MessagePopup';
import { PortalLayerPriority } from '../../../ui/kit/modal/portals/PortalLayerPriority';
import { CreatePinPopup } from './CreatePinPopup';
import { storePin } from './storePin';

interface Props {
  /** The main profile, or an adult's where the account has none. */
  readonly owner: Profile;
  readonly onClose: () => void;
  readonly onSuccess: (pin: string) => Promise<void> | void;
}

/** In place of asking for a PIN that there is not. Only who watches as its owner, or as nobody, may choose it. */
export function MissingPin({ owner, onClose, onSuccess }: Props) {
  const { t } = useTranslation();
  const current = useCurrentProfile();
  const create = async (pin: string) => {
    await storePin(owner, pin);
    await onSuccess(pin);
  };
  if (!current || current.id === owner.id)
    return <CreatePinPopup visible withPrompt onCreatePin={create} onCancel={onClose} />;
  return (
    <MessagePopup
      visible
      layerPriority={PortalLayerPriority.ModalHigh}
      title={t(owner.isMain ? 'unlock.mainPinNotSet' : 'unlock.profilePinNotSet')}
      message={t('unlock.mainPinNotSetDescription', { profile: owner.name })}
      positiveLabel={t('common.ok')}
      onPositive={onClose}
      onModalClose={onClose}
    />
  );
}
