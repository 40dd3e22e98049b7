import { useState } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import { hasNoPin } from '../../../model/account/hasNoPin';
import { WizardButton } from '../../../ui/kit/controls/rows/WizardButton';
import { CreatePinPopup } from '../pin/CreatePinPopup';
import type { PinToggleProps } from './PinToggle';

interface Props extends PinToggleProps {
  /** The present one, where it is to be read. */
  readonly pin?: string;
}

/** Where a PIN is chosen, and later another one. */
export function PinRow({ values, pin, onCreatePin }: Props) {
  const { t } = useTranslation();
  const [isChoosing, setIsChoosing] = useState(false);
  const hasPin = !hasNoPin(values);
  const present = pin ? t('settings.currentPIN', { pin }) : t('settings.pinCreated');
  const close = () => setIsChoosing(false);
  return (
    <>
      <WizardButton
        description={hasPin ? present : t('settings.pinNotSet')}
        label={t(hasPin ? 'settings.changePIN' : 'settings.setPinTitle')}
        testID="button_change_pin"
        onPress={() => setIsChoosing(true)}
      />
      <CreatePinPopup
        visible={isChoosing}
        withSuccessPopup
        title={t(hasPin ? 'settings.enterNewPin' : 'settings.setPinTitle')}
        onCreatePin={async (chosen) => {
          await onCreatePin(chosen);
          close();
        }}
        onCancel={close}
      />
    </>
  );
}
