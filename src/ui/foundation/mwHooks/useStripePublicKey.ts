import { useState } from 'react';
import { MWError } from '../../../core/errors';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { doNothing } from '../../../core/stableDefaults';
import { PaymentMethodId } from '../../../model/commerce/paymentTypes';
import { useEffectOnce } from '../hooks/useEffectOnce';
import { useFunction } from '../hooks/useFunction';
import { useSafeAwait } from '../hooks/useSafeAwait';

/** "" until it has arrived, and for good with another payment method or after a failure. */
export function useStripePublicKey(onError: (error: MWError) => void = doNothing): string {
  const [key, setKey] = useState('');
  const safeAwait = useSafeAwait();
  const fail = useFunction((error: unknown) => {
    Log.error('useStripePublicKey', 'Cannot get Stripe public key:', error);
    onError(MWError.fromUnknown(error));
  });
  useEffectOnce(() => {
    if (mw.payment.paymentMethod?.id !== PaymentMethodId.Stripe) return;
    safeAwait(mw.payment.getStripePublicKey()).then(setKey, fail);
  });
  return key;
}
