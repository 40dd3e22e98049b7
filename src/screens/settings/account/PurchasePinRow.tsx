import { useState } from 'react';
import { isErrorOfType } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import { useSafeAwait } from '../../../ui/foundation/hooks/useSafeAwait';
import { tellSettingsError } from '../../../ui/frame/settings/useProfileSettings';
import { WizardButton } from '../../../ui/kit/controls/rows/WizardButton';
import { InfoPopup } from '../../../ui/kit/modal/InfoPopup';
import { PinKeyboard } from '../../profiles/pin/PinKeyboard';
import { RepeatPin } from '../../profiles/pin/RepeatPin';

/** Who knows the present PIN for purchases may choose another. */
export function PurchasePinRow() {
  const { t } = useTranslation();
  const safeAwait = useSafeAwait();
  const [step, setStep] = useState<'present' | 'new' | 'changed'>();
  const [refusals, setRefusals] = useState(0);

  const end = () => {
    setStep(undefined);
    setRefusals(0);
  };
  const fail = (error: unknown) => {
    end();
    void tellSettingsError(error);
  };
  const check = async (pin: string) => {
    try {
      await safeAwait(mw.customer.work.run((work) => work.checkPurchasePin(pin)));
      setStep('new');
    } catch (error) {
      if (isErrorOfType(error, MWErrorType.IncorrectPin)) setRefusals(refusals + 1);
      else fail(error);
    }
  };
  const store = async (pin: string) => {
    try {
      await safeAwait(mw.customer.work.run((work) => work.setPurchasePin(pin)));
      setStep('changed');
    } catch (error) {
      fail(error);
    }
  };

  return (
    <>
      <WizardButton
        description={t('settings.changePurchasePIN')}
        label={t('settings.changePIN')}
        onPress={() => setStep('present')}
      />
      <PinKeyboard
        visible={step === 'present'}
        title={t(refusals > 0 ? 'settings.wrongPin' : 'settings.enterCurrentPurchasePin')}
        refusals={refusals}
        onSubmit={check}
        onClose={end}
      />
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
