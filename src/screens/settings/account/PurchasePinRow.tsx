import { useState } from 'react';
import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import { PinTries } from '../../../services/profile/PinTries';
import { useSafeAwait } from '../../../ui/foundation/hooks/useSafeAwait';
import { tellSettingsError } from '../../../ui/frame/settings/useProfileSettings';
import { WizardButton } from '../../../ui/kit/controls/rows/WizardButton';
import { InfoPopup } from '../../../ui/kit/modal/InfoPopup';
import { CheckedPinKeyboard } from '../../profiles/pin/CheckedPinKeyboard';
import { RepeatPin } from '../../profiles/pin/RepeatPin';

/** Who knows the present PIN for purchases may choose another. */
export function PurchasePinRow() {
  const { t } = useTranslation();
  const safeAwait = useSafeAwait();
  const [step, setStep] = useState<'present' | 'new' | 'changed'>();

  const end = () => setStep(undefined);
  const store = async (pin: string) => {
    try {
      await safeAwait(mw.customer.work.run((work) => work.setPurchasePin(pin)));
      setStep('changed');
    } catch (error) {
      end();
      void tellSettingsError(error);
    }
  };

  return (
    <>
      <WizardButton
        description={t('settings.changePurchasePIN')}
        label={t('settings.changePIN')}
        onPress={() => setStep('present')}
      />
      {step === 'present' && (
        <CheckedPinKeyboard
          title={t('settings.enterCurrentPurchasePin')}
          refusedTitle={t('settings.wrongPin')}
          tries={PinTries.ofPurchases()}
          check={(pin) => mw.customer.work.run((work) => work.checkPurchasePin(pin))}
          onSuccess={() => setStep('new')}
          onClose={end}
        />
      )}
      <RepeatPin
        visible={step === 'new'}
        title={t('settings.enterNewPurchasePin')}
        confirmTitle={t('settings.confirmNewPurchasePin')}
        mismatchKey="settings.errors.purchasePINConfirmationFailed"
        onSubmit={store}
        onCancel={end}
      />
      <InfoPopup
        visible={step === 'changed'}
        title={t('settings.success')}
        message={t('settings.changePurchasePINSuccess')}
        onClose={end}
      />
    </>
  );
}
