import type { PaymentMethodId } from './paymentTypes';

/** The methods by which an application store takes the payment. Not by their names, which no start needs. */
export const EXTERNAL_STORE_IDS = ['itunes', 'googleplay', 'amazon', 'roku'] as readonly PaymentMethodId[];

export function isExternalStorePaymentMethod(id: string): boolean {
  return EXTERNAL_STORE_IDS.some((known) => known === id);
}
