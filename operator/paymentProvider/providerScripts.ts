import type { Deployment } from '../deployment';
import { PAYMENT_PATH } from './PaymentProvider';

export function providerScriptsOf({ origin, paymentMethods }: Deployment): string {
  return paymentMethods.includes('stripe') ? `<script async src="${origin}${PAYMENT_PATH}stripe.js"></script>` : '';
}
