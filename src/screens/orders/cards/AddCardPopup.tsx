import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import { isFormUsable } from '../../../model/commerce/PaymentMethod';
import { InfoPopup } from '../../../ui/kit/modal/InfoPopup';
import type { AddCardPopupProps } from '../../payment/gateways/PaymentForm';
import { getProviderForms } from '../../payment/gateways/providerForms';

/** Stores a card without a purchase, where the payment provider has a page or a form for that. */
export function AddCardPopup(props: AddCardPopupProps) {
  const { t } = useTranslation();
  const { paymentMethod } = mw.payment;
  const { NewCard: Form } = getProviderForms(paymentMethod);
  if (paymentMethod && Form && isFormUsable(paymentMethod)) return <Form {...props} />;
  return (
    <InfoPopup
      visible
      title={t('payments.method.addCardPopupTitle')}
      message={t(`payments.method.${Form ? 'addElsewhere' : 'purchasingNotAllowed'}`)}
      onClose={props.onCancel}
    />
  );
}
