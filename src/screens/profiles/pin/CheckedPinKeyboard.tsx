import { useState } from 'react';
import { isErrorOfType } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { Log } from '../../../core/log';
import { useTranslation } from '../../../i18n/useTranslation';
import { formatTimeToMinutesAndSeconds } from '../../../i18n/wording/clocks';
import { PinState } from '../../../model/account/profile';
import type { PinTries } from '../../../services/profile/PinTries';
import type { Profile } from '../../../services/profile/Profile';
import { useAsyncRequest } from '../../../ui/foundation/hooks/useAsyncRequest';
import { useCountdown } from '../../../ui/foundation/hooks/useCountdown';
import { useEffectOnce } from '../../../ui/foundation/hooks/useEffectOnce';
import { useSafeAwait } from '../../../ui/foundation/hooks/useSafeAwait';
import { FullscreenActivityIndicator } from '../../../ui/kit/loading/FullscreenActivityIndicator';
import { isAdult } from '../select/profileChoices';
import { lacksPin } from './lacksPin';
import { MissingPin } from './MissingPin';
import { PinKeyboard } from './PinKeyboard';

interface Props {
  /** Whose PIN it is. Absent for one that belongs to no profile. */
  readonly owner?: Profile;
  readonly title: string;
  /** Under the dots, unless there is a trouble to tell of. */
  readonly message?: string;
  /** In the title's place after a wrong PIN. */
  readonly refusedTitle: string;
  /** Of the PIN that is asked. */
  readonly tries: PinTries;
  /** Rejects with `IncorrectPin` for a wrong one. */
  readonly check: (pin: string) => Promise<unknown>;
  readonly onClose: () => void;
  /** The entry stays busy until a promise settles. Never called once the keyboard has been closed. */
  readonly onSuccess: (pin: string) => Promise<void> | void;
  readonly onFailure?: (error: unknown) => void;
  /** While this keyboard is open. By default as many as the viewer likes. */
  readonly maxTries?: number;
  readonly onMaxTriesReached?: () => void;
}

/**
 * Lets in whoever knows the PIN. A check that fails, for whatever reason, lets in nobody, and three refusals in
 * a row are followed by a pause. Where an adult has no PIN yet, every one would be refused, so that it is chosen first.
 */
export function CheckedPinKeyboard({ owner, ...props }: Props) {
  // A first PIN ends the lack before `onSuccess` has ended.
  const [mayBeMissing] = useState(owner && isAdult(owner) && owner.pinState === PinState.ProfilePinNotSet);
  if (owner && mayBeMissing) return <FirstPin owner={owner} {...props} />;
  return <Keyboard {...props} />;
}

function FirstPin({ owner, ...props }: Props & { readonly owner: Profile }) {
  const { isLoading, data: isMissing = true } = useAsyncRequest(() => lacksPin(owner));
  if (isLoading) return <FullscreenActivityIndicator visible onClose={props.onClose} />;
  return isMissing ? <MissingPin owner={owner} {...props} /> : <Keyboard {...props} />;
}

function Keyboard({ title, tries, maxTries = Number.POSITIVE_INFINITY, ...props }: Omit<Props, 'owner'>) {
  const { t } = useTranslation();
  const [refusals, setRefusals] = useState(0);
  const [isUnchecked, setIsUnchecked] = useState(false);
  const { count: pauseS, startCounting } = useCountdown();
  const safeAwait = useSafeAwait();

  const look = async () => {
    const leftS = await safeAwait(tries.readPauseS());
    startCounting(leftS);
    return leftS;
  };
  useEffectOnce(() => void look());

  const submit = async (pin: string) => {
    // Another tab may have begun a pause.
    if ((await look()) > 0) return;
    try {
      await safeAwait(tries.judge(props.check(pin)));
    } catch (error) {
      Log.info('CheckedPinKeyboard', 'The PIN was not accepted', error);
      props.onFailure?.(error);
      const isRefused = isErrorOfType(error, MWErrorType.IncorrectPin);
      setIsUnchecked(!isRefused);
      // Nobody has looked at it, so it counts as no try.
      if (!isRefused) return;
      setRefusals(refusals + 1);
      await look();
      if ((refusals + 1) % maxTries === 0) props.onMaxTriesReached?.();
      return;
    }
    setRefusals(0);
    return props.onSuccess(pin);
  };

  const isPaused = pauseS > 0;
  const advice = maxTries === Number.POSITIVE_INFINITY ? t('unlock.maxTriesReachedPopup.ofMainProfile') : undefined;
  const entryTitle = refusals > 0 && !isUnchecked ? props.refusedTitle : title;
  return (
    <PinKeyboard
      visible
      title={isPaused ? t('unlock.tooManyWrongPins') : entryTitle}
      pause={isPaused ? t('unlock.tryAgainIn', { time: formatTimeToMinutesAndSeconds(pauseS) }) : undefined}
      message={isPaused ? advice : isUnchecked ? t('unlock.pinUnchecked') : props.message}
      refusals={refusals}
      onClose={props.onClose}
      onSubmit={submit}
    />
  );
}
