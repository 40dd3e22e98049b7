import type { PaymentMethodName } from '../operator/deployment';
import { BACK_OFFICES } from '../operator/deployment';
import type { Operator } from '../operator/startOperator';
import { startOperator } from '../operator/startOperator';
import { readVariable } from './buildVariables';

/**
 * With the back office that `BACK_OFFICE` names. Ends the process with advice when there is none of that name.
 * `SELLS_PACKAGES=1` lets new customers choose a plan, and `DYNAMIC_BANNER=1` has the home page tell about each tile.
 */
export async function startLocalOperatorOrExit(): Promise<Operator> {
  const { BACK_OFFICE, DYNAMIC_BANNER, SELLS_PACKAGES, VITE_SCRIPTED_STORE } = process.env;
  const name = BACK_OFFICE || 'Vrx8';
  const backOffice = BACK_OFFICES.find((known) => known === name);
  if (!backOffice) {
    console.error(`The local operator has no back office "${name}", but ${BACK_OFFICES.join(', ')}`);
    process.exit(1);
  }
  // The others know no guests, and sell only on their bill.
  const method: PaymentMethodName = readVariable('VITE_SCRIPTED_STORE', VITE_SCRIPTED_STORE) ? 'googleplay' : 'stripe';
  const paymentMethods: PaymentMethodName[] = [backOffice === 'Vrx8' ? method : 'billing'];
  const operator = await startOperator({
    backOffice,
    welcomesGuests: backOffice === 'Vrx8',
    paymentMethods,
    sellsPackages: Boolean(SELLS_PACKAGES),
    hasDynamicBannerAtHome: Boolean(DYNAMIC_BANNER),
    collectsReports: true,
  });
  // As often as in production, or the log of requests would tell of little else.
  operator.deployOverride.Reporting = { ReportingPeriod: 10, EventsUpdateInterval: 10 };
  return operator;
}
