import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import { getPaymentMethod } from '../../../model/commerce/PaymentMethod';
import { useAsyncRequest } from '../../../ui/foundation/hooks/useAsyncRequest';
import { useForceUpdate } from '../../../ui/foundation/hooks/useForceUpdate';
import { ChoiceRow } from '../../../ui/kit/controls/rows/ChoiceRow';
import { IconType } from '../../../ui/kit/icon/IconType';
import { showToast } from '../../../ui/kit/modal/showToast';

/** For trying one payment provider after the other. The device remembers it. */
export function PaymentMethodSelect() {
  const { t } = useTranslation();
  const { forceUpdate } = useForceUpdate();
  const { data: methods = [] } = useAsyncRequest(async () => {
    await mw.payment.waitForMethods();
    return mw.payment.getSupportedPrimaryPaymentMethods();
  });
  const choose = async (id: string) => {
    await mw.payment.initialize(id);
    forceUpdate();
    if (mw.payment.paymentMethod?.id === id) return;
    showToast({ icon: IconType.WarningCircle, message: t('common.unexpectedError') });
  };
  if (methods.length < 2) return null;
  return (
    <ChoiceRow
      title="Change payment method"
      buttonLabel="Payment methods"
      testID="button_payment_method_selection"
      value={mw.payment.paymentMethod?.id ?? ''}
      options={methods.map(({ id }) => id)}
      nameOption={(id) => `${t(getPaymentMethod(id).displayName)} (${id})`}
      onChange={(id) => void choose(id)}
    />
  );
}
