import { useTranslation } from '../../i18n/useTranslation';
import { getPaymentMethod, isFormUsable } from '../../model/commerce/PaymentMethod';
import type { PaymentMethodId } from '../../model/commerce/paymentTypes';
import type { PaymentTask } from '../../services/payment/PaymentTask';
import { InfoPopup } from '../../ui/kit/modal/InfoPopup';
import { isPayableHere } from './gateways/isPayableHere';
import { getProviderForms } from './gateways/providerForms';
import type { PaymentFrameProps } from './PaymentFrame';
import { PaymentFrame } from './PaymentFrame';

interface Props extends Omit<PaymentFrameProps, 'Form'> {
  readonly methodId: PaymentMethodId;
}

/** Takes a payment in the form of the method's provider, where this device can fill it in. */
export function PaymentPopup({ methodId, ...props }: Props) {
  const { t } = useTranslation();
  const method = getPaymentMethod(methodId);
  const { Payment: Form } = getProviderForms(method);
  if (Form && isFormUsable(method) && isPaidHere(props.task)) return <PaymentFrame Form={Form} {...props} />;
  return <InfoPopup visible title={props.title} message={t('payments.method.payElsewhere')} onClose={props.onCancel} />;
}

function isPaidHere({ allowed }: PaymentTask): boolean {
  return !allowed || !('paymentMethodTypes' in allowed) || allowed.paymentMethodTypes.every(isPayableHere);
}
