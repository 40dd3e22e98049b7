import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import { getPaymentMethod } from '../../../model/commerce/PaymentMethod';
import { useAsyncRequest } from '../../../ui/foundation/hooks/useAsyncRequest';
import { useForceUpdate } from '../../../ui/foundation/hooks/useForceUpdate';
import { ChoiceRow } from '../../../ui/kit/controls/rows/ChoiceRow';

/** For trying one payment provider after the other. The device remembers it. */
export function PaymentMethodSelect() {
  const { t } = useTranslation();
  const { forceUpdate } = useForceUpdate();
  const { data: methods = [] } = useAsyncRequest(() => mw.payment.getSupportedPrimaryPaymentMethods());
  if (methods.length < 2) return null;
  return (
    <ChoiceRow
      title={t('settings.paymentMethod')}
      testID="button_payment_method_selection"
      value={mw.payment.paymentMethod?.id ?? ''}
      options={methods.map(({ id }) => id)}
      nameOption={(id) => `${t(getPaymentMethod(id).displayName)} (${id})`}
      onChange={(id) => void mw.payment.initialize(mw.configuration, id).then(forceUpdate)}
    />
  );
}
