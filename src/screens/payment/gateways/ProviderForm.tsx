import { PaymentMethodId } from '../../../model/commerce/paymentTypes';
import { Spinner } from '../../../ui/kit/Spinner';
import { zorvanLazy } from '../../../ui/kit/zorvanLazy';
import type { PaymentFormProps } from './PaymentForm';

interface Props extends PaymentFormProps {
  readonly methodId: PaymentMethodId;
}

const StripeForm = zorvanLazy(async () => (await import('./StripeForm')).StripeForm, <Spinner />);
const YunoForm = zorvanLazy(async () => (await import('./YunoForm')).YunoForm, <Spinner />);
const AdyenForm = zorvanLazy(async () => (await import('./AdyenForm')).AdyenForm, <Spinner />);

/** The form of the provider that takes the money. The other methods have none. */
export function ProviderForm({ methodId, ...props }: Props) {
  if (methodId === PaymentMethodId.Stripe) return <StripeForm {...props} />;
  if (methodId === PaymentMethodId.Adyen) return <AdyenForm {...props} />;
  if (methodId === PaymentMethodId.Yuno) return <YunoForm {...props} />;
  return null;
}
