import { modelContext } from '../ModelContext';
import type { OfferDiscountObject, OfferObject } from './OfferObject';

/** Whether one of the methods that are enabled for the account can pay it. */
export function isOfferPaymentMethodSupported(offer: OfferObject | OfferDiscountObject): boolean {
  const { paymentsEnabled, paymentMethods } = modelContext.payment;
  return paymentsEnabled && paymentMethods.some((method) => offer.isPaymentMethodSupported(method.id));
}
