import type { PaymentMethodName } from '../operator/deployment';
import { BACK_OFFICES } from '../operator/deployment';
import type { Operator } from '../operator/startOperator';
import { startOperator } from '../operator/startOperator';

/**
 * With the back office that `BACK_OFFICE` names. Ends the process with advice when there is none of that name.
 * `SELLS_PACKAGES=1` lets new customers choose a plan.
 */
export function startLocalOperatorOrExit(): Promise<Operator> {
  const { BACK_OFFICE, SELLS_PACKAGES, VITE_SCRIPTED_PELLAGON, VITE_SCRIPTED_STORE } = process.env;
  const name = BACK_OFFICE || (VITE_SCRIPTED_PELLAGON ? 'Pellagon' : 'Vrx8');
  const backOffice = BACK_OFFICES.find((known) => known === name);
  if (!backOffice) {
    console.error(`The local operator has no back office "${name}", but ${BACK_OFFICES.join(', ')}`);
    process.exit(1);
  }
  // The others know no guests, and the older one sells only on its bill.
  const method: PaymentMethodName = VITE_SCRIPTED_STORE ? 'googleplay' : 'stripe';
  const paymentMethods: PaymentMethodName[] = [backOffice === 'Vrx7' ? 'billing' : method];
  const sellsPackages = Boolean(SELLS_PACKAGES);
  return startOperator({ backOffice, welcomesGuests: backOffice === 'Vrx8', paymentMethods, sellsPackages });
}
