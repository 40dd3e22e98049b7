import { useRef } from 'react';
import { RegistrationStepAction } from '../../../model/account/registration';
import { useUnmountEffect } from '../../../ui/foundation/hooks/useUnmountEffect';
import type { FormData } from '../../../ui/frame/form/fields/FormField';
import type { RegistrationStage } from './formConfiguration';
import { keepDraft } from './registrationDraft';

interface Options {
  readonly stages: readonly RegistrationStage[];
  readonly data: FormData;
  /** False for who has an account. */
  readonly isNeeded: boolean;
  readonly onClose: () => void;
}

/**
 * Keeps what was typed for whoever goes back and returns. Whoever cancels, or has an account, may be followed by somebody
 * else.
 */
export function useDraft({ stages, data, isNeeded, onClose }: Options) {
  const isDropped = useRef(false);
  const dropDraft = () => {
    isDropped.current = true;
  };
  useUnmountEffect(() => {
    const { CreateAccount } = RegistrationStepAction;
    const subSteps = stages.filter(({ action }) => action === CreateAccount).flatMap((stage) => stage.subSteps);
    if (isNeeded) keepDraft(subSteps, isDropped.current ? {} : data);
  });

  const cancel = () => {
    dropDraft();
    onClose();
  };
  return { cancel, dropDraft };
}
