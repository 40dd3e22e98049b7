import { useState } from 'react';
import { isErrorOfType } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { Log } from '../../../core/log';
import { useTranslation } from '../../../i18n/useTranslation';
import { useSafeAwait } from '../../../ui/foundation/hooks/useSafeAwait';
import { PinKeyboard } from './PinKeyboard';

interface Props {
  readonly title: string;
  /** In its place after a wrong PIN. */
  readonly refusedTitle: string;
  /** Rejects with `IncorrectPin` for a wrong one. */
  readonly check: (pin: string) => Promise<unknown>;
  readonly onClose: () => void;
  /** The entry stays busy until a promise settles. Never called once the keyboard has been closed. */
  readonly onSuccess: (pin: string) => Promise<void> | void;
  readonly onFailure?: (error: unknown) => void;
  /** By default as many as the viewer likes. */
  readonly maxTries?: number;
  readonly onMaxTriesReached?: () => void;
}

/** Lets in whoever knows the PIN. A check that fails, for whatever reason, lets in nobody. */
export function CheckedPinKeyboard({ title, maxTries = Number.POSITIVE_INFINITY, ...props }: Props) {
  const { t } = useTranslation();
  const [refusals, setRefusals] = useState(0);
  const [isUnchecked, setIsUnchecked] = useState(false);
  const safeAwait = useSafeAwait();

  const submit = async (pin: string) => {
    try {
      await safeAwait(props.check(pin));
    } catch (error) {
      Log.info('CheckedPinKeyboard', 'The PIN was not accepted', error);
      props.onFailure?.(error);
      const isRefused = isErrorOfType(error, MWErrorType.IncorrectPin);
      setIsUnchecked(!isRefused);
      // Nobody has looked at it, so it counts as no try.
      if (!isRefused) return;
      const isOver = refusals + 1 >= maxTries;
      setRefusals(isOver ? 0 : refusals + 1);
      if (isOver) props.onMaxTriesReached?.();
      return;
    }
    setRefusals(0);
    return props.onSuccess(pin);
  };

  return (
    <PinKeyboard
      visible
      title={refusals > 0 && !isUnchecked ? props.refusedTitle : title}
      message={isUnchecked ? t('unlock.pinUnchecked') : undefined}
      refusals={refusals}
      onClose={props.onClose}
      onSubmit={submit}
    />
  );
}
