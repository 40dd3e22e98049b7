import { useTranslation } from '../../../i18n/useTranslation';
import { PinTries } from '../../../services/profile/PinTries';
import type { Profile } from '../../../services/profile/Profile';
import { useCurrentProfile } from '../../../ui/foundation/mwHooks/useCurrentProfile';
import { CheckedPinKeyboard } from './CheckedPinKeyboard';
import { describePinOf } from './describePinOf';

interface Props {
  /** Whose PIN is asked. */
  readonly selectedProfile: Profile;
  readonly onClose: () => void;
  /** The entry stays busy until a promise settles. */
  readonly onSuccess: (pin: string) => Promise<void> | void;
  /** Infinity for no limit. */
  readonly maxTries?: number;
  readonly onMaxTriesReached: () => void;
  readonly customTitle?: string;
  readonly message?: string;
}

/** Asks for the PIN of a profile. */
export function UnlockPinKeyboard({ selectedProfile, maxTries = 3, customTitle, ...props }: Props) {
  const { t } = useTranslation();
  const isCurrent = useCurrentProfile()?.id === selectedProfile.id;
  const defaultTitle = isCurrent ? t('unlock.enterCurrentProfilePin') : describePinOf(t, selectedProfile);
  return (
    <CheckedPinKeyboard
      {...props}
      owner={selectedProfile}
      title={customTitle ?? defaultTitle}
      refusedTitle={t('unlock.wrongPin')}
      maxTries={maxTries}
      tries={PinTries.ofProfile(selectedProfile)}
      check={(pin) => selectedProfile.checkPin(pin)}
    />
  );
}
