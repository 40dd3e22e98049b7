import { useState } from 'react';
import { isErrorOfType, MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import { isRefusal } from '../../../model/commerce/gateways/refusals';
import { takesNewCustomer } from '../../../model/commerce/PaymentMethod';
import { InfoPopup } from '../../../ui/kit/modal/InfoPopup';
import type { AddCardPopupProps } from '../../payment/gateways/PaymentForm';
import { getProviderForms } from '../../payment/gateways/providerForms';

/**
 * Stores a card without a purchase, where the payment provider has a page or a form for that. After a refusal the viewer
 * can enter another one.
 */
export function AddCardPopup(props: AddCardPopupProps) {
  const { t } = useTranslation();
  const { paymentMethod } = mw.payment;
  const { NewCard: Form } = getProviderForms(paymentMethod);
  const [isRefused, setIsRefused] = useState(false);
  const fail = (error: unknown) => {
    if (!isRefusal(error) && !isErrorOfType(error, MWErrorType.PaymentError)) return props.onError(error);
    Log.warn('AddCard', 'The provider has refused the card', MWError.fromUnknown(error).toString());
    setIsRefused(true);
  };
  const tell = (message: string, onClose: () => void) => (
    <InfoPopup visible title={t('payments.method.addCardPopupTitle')} message={message} onClose={onClose} />
  );
  // Also where the provider's own page would do it, which only browsers can open.
  if (paymentMethod && !takesNewCustomer(paymentMethod)) return tell(t('payments.method.addElsewhere'), props.onCancel);
  if (!Form) return tell(t('payments.method.purchasingNotAllowed'), props.onCancel);
  if (isRefused) return tell(t('payments.error.decline_code.generic_decline'), () => setIsRefused(false));
  return <Form {...props} onError={fail} />;
}
