import { PaymentMethodId } from './paymentTypes';

/** The methods by which an application store takes the payment. */
export const EXTERNAL_STORE_IDS: readonly PaymentMethodId[] = [
  PaymentMethodId.ITunes,
  PaymentMethodId.GooglePlay,
  PaymentMethodId.Amazon,
  PaymentMethodId.Roku,
];

export function isExternalStorePaymentMethod(id: string): boolean {
  return EXTERNAL_STORE_IDS.some((known) => known === id);
}
