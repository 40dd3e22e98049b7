import { useRef, useState } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import { RegistrationStepAction } from '../../../model/account/registration';
import { useUnmountEffect } from '../../../ui/foundation/hooks/useUnmountEffect';
import type { FormData } from '../../../ui/frame/form/fields/FormField';
import { Popup } from '../../../ui/kit/modal/Popup';
import { popupDefaultActions } from '../../../ui/kit/modal/PopupAction';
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
  const { t } = useTranslation();
  const isDropped = useRef(false);
  const dropDraft = () => {
    isDropped.current = true;
  };
  useUnmountEffect(() => {
    const { CreateAccount } = RegistrationStepAction;
    const subSteps = stages.filter(({ action }) => action === CreateAccount).flatMap((stage) => stage.subSteps);
    if (isNeeded) keepDraft(subSteps, isDropped.current ? {} : data);
  });

  const discard = () => {
    dropDraft();
    onClose();
  };
  const [isDiscardAsked, setIsDiscardAsked] = useState(false);
  const cancel = () => {
    // A remote control has taken minutes to type it.
    if (Object.values(data).some((value) => typeof value === 'string' && value !== '')) setIsDiscardAsked(true);
    else discard();
  };
  const discardQuestion = (
    <Popup
      visible={isDiscardAsked}
      title={t('registration.discardQuestion')}
      actions={popupDefaultActions}
      positiveLabel={t('common.delete')}
      negativeLabel={t('common.back')}
      onPositive={discard}
      onClose={() => setIsDiscardAsked(false)}
    />
  );
  return { cancel, dropDraft, discardQuestion };
}
