import { useRef, useState } from 'react';
import { Log } from '../../../core/log';
import { useTranslation } from '../../../i18n/useTranslation';
import type { Profile } from '../../../services/profile/Profile';
import { useSafeAwait } from '../../../ui/foundation/hooks/useSafeAwait';
import { useCurrentProfile } from '../../../ui/foundation/mwHooks/useCurrentProfile';
import { PinKeyboard } from './PinKeyboard';

interface Props {
  /** Whose PIN is asked. */
  readonly selectedProfile: Profile;
  readonly onClose: () => void;
  readonly onSuccess: (pin: string) => void;
  /** Infinity for no limit. */
  readonly maxTries?: number;
  readonly onMaxTriesReached: () => void;
  readonly customTitle?: string;
}

/** Lets in whoever knows the PIN of a profile. A check that fails, for whatever reason, lets in nobody. */
export function UnlockPinKeyboard({ selectedProfile, maxTries = 3, onMaxTriesReached, ...props }: Props) {
  const { t } = useTranslation();
  const isCurrent = useCurrentProfile()?.id === selectedProfile.id;
  const [wasRefused, setWasRefused] = useState(false);
  const safeAwait = useSafeAwait();
  const failedTries = useRef(0);

  const check = async (pin: string) => {
    try {
      await safeAwait(selectedProfile.checkPin(pin));
    } catch (error) {
      Log.info('UnlockPinKeyboard', 'The PIN was refused', error);
      failedTries.current += 1;
      const isOver = failedTries.current >= maxTries;
      setWasRefused(!isOver);
      if (!isOver) return;
      failedTries.current = 0;
      return onMaxTriesReached();
    }
    setWasRefused(false);
    props.onSuccess(pin);
  };

  const suffix = selectedProfile.isMain ? t('common.masterProfileSuffix') : '';
  const defaultTitle = isCurrent
    ? t('unlock.enterCurrentProfilePin')
    : t('unlock.enterProfilePin', { profile: selectedProfile.name }) + suffix;
  const title = wasRefused ? t('unlock.wrongPin') : (props.customTitle ?? defaultTitle);
  return <PinKeyboard visible title={title} onClose={props.onClose} onSubmit={check} />;
}
