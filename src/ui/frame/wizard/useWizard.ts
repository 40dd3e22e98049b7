/*
 * Keeps the index of the wizard's current step and moves it. A forward press asks the step to
 * confirm, and the answer decides whether to advance, to show an error, or both; at the last step
 * `onDone` is called in place of an advance. Back lowers the index without asking the step, or
 * calls `onCancel`.
 */
import { useRef, useState } from 'react';
import { Log } from '../../../core/log';
import { useTranslation } from '../../../i18n/useTranslation';
import { useFunction } from '../../foundation/hooks/useFunction';
import { useSafeAwait } from '../../foundation/hooks/useSafeAwait';
import { useErrorPopup } from '../../kit/modal/useErrorPopup';
import { unknownToSettingsPopupError } from '../settingsErrors';
import type { WizardConfirmation, WizardStep } from './WizardStep';

const TAG = 'Wizard';

interface Options {
  readonly steps: readonly WizardStep[];
  readonly onDone: () => void;
  readonly onCancel: () => void;
}

async function confirm(step: WizardStep): Promise<WizardConfirmation> {
  try {
    // The `await` is needed inside the `try`: a bare returned promise would carry its rejection
    // past the `catch`.
    return await step.onConfirm();
  } catch (error) {
    return { ok: false, error };
  }
}

/** Which step the viewer is at, and what leads from one to another. */
export function useWizard({ steps, onDone, onCancel }: Options) {
  const { t } = useTranslation();
  const safeAwait = useSafeAwait();
  const [stepIndex, setStepIndex] = useState(0);
  const isConfirming = useRef(false);
  const { error, showError, onCloseErrorPopup } = useErrorPopup();

  // Back works during a confirmation, which then still leads on from the step that it was asked of.
  const advanceFrom = useFunction((index: number) => {
    // With three steps, confirming at index 1 sets 2, while confirming at 2 calls `onDone` and
    // leaves the index alone.
    if (index < steps.length - 1) setStepIndex(index + 1);
    else onDone();
  });

  const onForwardPress = useFunction(async () => {
    const step = steps[stepIndex];
    if (!step || isConfirming.current) return;
    // A ref, because a second press can come before the next render and must already see it.
    isConfirming.current = true;
    const { ok, error, moveForward } = await safeAwait(confirm(step));
    isConfirming.current = false;
    if (!ok) Log.error(TAG, 'Error when trying to go to next step', error);
    if (ok || moveForward) advanceFrom(stepIndex);
    if (!ok) showError(unknownToSettingsPopupError(error, t));
  });

  const onBackPress = useFunction(() => {
    if (stepIndex === 0 || steps[stepIndex]?.showBackButton === false) onCancel();
    else setStepIndex(stepIndex - 1);
  });

  return {
    currentStep: steps[stepIndex],
    stepIndex,
    error,
    onErrorPopupClose: onCloseErrorPopup,
    onBackPress,
    onForwardPress: () => void onForwardPress(),
  };
}
