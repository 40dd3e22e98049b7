import type { Deployment } from '../deployment';
import { PAYMENT_PATH } from './PaymentProvider';

export function providerScriptsOf({ origin, paymentMethods }: Deployment): string {
  const scripts = [
    { method: 'stripe', id: 'stripe-script' },
    { method: 'yuno', id: 'yuno-script' },
  ] as const;
  return scripts
    .filter(({ method }) => paymentMethods.includes(method))
    .map(({ method, id }) => `<script type="module" id="${id}" src="${origin}${PAYMENT_PATH}${method}.js"></script>`)
    .join('');
}
