import { useEffect, useState } from 'react';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import type { Profile } from '../../../services/profile/Profile';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { MessagePopup } from '../../../ui/kit/modal/MessagePopup';
import { PortalLayerPriority } from '../../../ui/kit/modal/portals/PortalLayerPriority';
import { CreatePinPopup } from './CreatePinPopup';
import { UnlockPinKeyboard } from './UnlockPinKeyboard';

const TAG = 'PinResetHandler';

enum PinResetStep {
  MaxTriesReached,
  PinResetConfirmation,
  PinResetSuccess,
  PinResetFailure,
  PinChangeSuccess,
  PinChangeFailure,
  /** The main profile's PIN is asked. */
  UnlockModal,
  CreatePin,
}

interface Props {
  /** Whose PIN was refused too often. */
  readonly selectedProfile: Profile;
  /** Back to the entry of that PIN. */
  readonly closePopup: () => void;
  readonly closeModal: () => void;
}

/** Gives a profile another PIN, if the viewer knows that of the main profile. */
export function PinResetHandler({ selectedProfile, closePopup, closeModal }: Props) {
  const [step, setStep] = useState(PinResetStep.MaxTriesReached);
  const { mainProfile } = mw.customer;
  const giveUp = useFunction(closeModal);
  useEffect(() => {
    if (mainProfile) return;
    Log.error(TAG, 'Main profile not found');
    giveUp();
  }, [mainProfile, giveUp]);
  if (!mainProfile) return null;

  const store = async (pin: string, success: PinResetStep, failure: PinResetStep) => {
    try {
      await selectedProfile.setPin(pin);
      setStep(success);
    } catch (error) {
      Log.error(TAG, 'The PIN could not be stored', error);
      setStep(failure);
    }
  };
  const reset = async () => {
    const { defaultProfilePin } = mw.configuration;
    if (!defaultProfilePin) return setStep(PinResetStep.CreatePin);
    await store(defaultProfilePin, PinResetStep.PinResetSuccess, PinResetStep.PinResetFailure);
  };

  if (step === PinResetStep.UnlockModal) {
    const ends = { onClose: closeModal, onMaxTriesReached: closeModal };
    return <UnlockPinKeyboard selectedProfile={mainProfile} onSuccess={reset} {...ends} />;
  }
  if (step === PinResetStep.CreatePin) return <NewPin onCreatePin={store} onCancel={closeModal} />;
  return <PinResetPopup {...{ step, setStep, selectedProfile, closePopup, closeModal }} />;
}

interface NewPinProps {
  readonly onCreatePin: (pin: string, success: PinResetStep, failure: PinResetStep) => Promise<void>;
  readonly onCancel: () => void;
}

function NewPin({ onCreatePin, onCancel }: NewPinProps) {
  const { t } = useTranslation();
  return (
    <CreatePinPopup
      visible
      withPrompt
      title={t('settings.enterNewPin')}
      onCreatePin={(pin) => onCreatePin(pin, PinResetStep.PinChangeSuccess, PinResetStep.PinChangeFailure)}
      onCancel={onCancel}
    />
  );
}

interface PopupProps extends Props {
  readonly step: Exclude<PinResetStep, PinResetStep.UnlockModal | PinResetStep.CreatePin>;
  readonly setStep: (step: PinResetStep) => void;
}

function PinResetPopup({ step, setStep, selectedProfile, closePopup, closeModal }: PopupProps) {
  const { t } = useTranslation();
  const { name: profileName, isMain } = selectedProfile;
  const { defaultProfilePin } = mw.configuration;
  const goTo = (next: PinResetStep) => () => setStep(next);
  const note = (
    name: 'pinResetSuccessPopup' | 'pinResetFailurePopup' | 'pinChangeSuccessPopup' | 'pinChangeFailurePopup',
    onPositive: () => void,
  ) => ({
    title: t(`unlock.${name}.title`),
    message: t(`unlock.${name}.message`, { profileName, defaultProfilePin }),
    positiveLabel: t(`unlock.${name}.ok`),
    onPositive,
  });
  const popups = {
    [PinResetStep.MaxTriesReached]: () => ({
      title: t('unlock.maxTriesReachedPopup.title'),
      message: t(isMain ? 'unlock.maxTriesReachedPopup.ofMainProfile' : 'unlock.maxTriesReachedPopup.message'),
      negativeLabel: t('unlock.maxTriesReachedPopup.cancel'),
      onNegative: isMain ? closeModal : closePopup,
      positiveLabel: t('unlock.maxTriesReachedPopup.forgotten'),
      // Nobody stands above the main profile.
      onPositive: isMain ? undefined : goTo(PinResetStep.PinResetConfirmation),
    }),
    [PinResetStep.PinResetConfirmation]: () => ({
      title: t('unlock.pinResetConfirmationPopup.title'),
      message: t('unlock.pinResetConfirmationPopup.message', { profileName }),
      negativeLabel: t('unlock.pinResetConfirmationPopup.no'),
      onNegative: closePopup,
      positiveLabel: t('unlock.pinResetConfirmationPopup.yes'),
      onPositive: goTo(PinResetStep.UnlockModal),
    }),
    [PinResetStep.PinResetSuccess]: () => note('pinResetSuccessPopup', closePopup),
    [PinResetStep.PinResetFailure]: () => note('pinResetFailurePopup', closeModal),
    [PinResetStep.PinChangeSuccess]: () => note('pinChangeSuccessPopup', closePopup),
    [PinResetStep.PinChangeFailure]: () => note('pinChangeFailurePopup', closeModal),
  };
  return (
    <MessagePopup
      key={step}
      visible
      layerPriority={PortalLayerPriority.ModalHigh}
      reverseActions
      onModalClose={closeModal}
      {...popups[step]()}
    />
  );
}
