import { useState } from 'react';
import { isErrorOfType } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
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
  /** The entry stays busy until a promise settles. */
  readonly onSuccess: (pin: string) => Promise<void> | void;
  /** Infinity for no limit. */
  readonly maxTries?: number;
  readonly onMaxTriesReached: () => void;
  readonly customTitle?: string;
}

/** Lets in whoever knows the PIN of a profile. A check that fails, for whatever reason, lets in nobody. */
export function UnlockPinKeyboard({ selectedProfile, maxTries = 3, onMaxTriesReached, ...props }: Props) {
  const { t } = useTranslation();
  const isCurrent = useCurrentProfile()?.id === selectedProfile.id;
  const [refusals, setRefusals] = useState(0);
  const [isUnchecked, setIsUnchecked] = useState(false);
  const safeAwait = useSafeAwait();

  const check = async (pin: string) => {
    try {
      await safeAwait(selectedProfile.checkPin(pin));
    } catch (error) {
      Log.info('UnlockPinKeyboard', 'The PIN was not accepted', error);
      const isRefused = isErrorOfType(error, MWErrorType.IncorrectPin);
      setIsUnchecked(!isRefused);
      // Nobody has looked at it, so it counts as no try.
      if (!isRefused) return;
      const isOver = refusals + 1 >= maxTries;
      setRefusals(isOver ? 0 : refusals + 1);
      if (isOver) onMaxTriesReached();
      return;
    }
    setRefusals(0);
    return props.onSuccess(pin);
  };

  const suffix = selectedProfile.isMain ? t('common.masterProfileSuffix') : '';
  const defaultTitle = isCurrent
    ? t('unlock.enterCurrentProfilePin')
    : t('unlock.enterProfilePin', { profile: selectedProfile.name }) + suffix;
  const title = refusals > 0 && !isUnchecked ? t('unlock.wrongPin') : (props.customTitle ?? defaultTitle);
  const message = isUnchecked ? t('unlock.pinUnchecked') : undefined;
  return <PinKeyboard visible {...{ title, message, refusals }} onClose={props.onClose} onSubmit={check} />;
}
