import type { OfferObject } from './OfferObject';
import type { PaymentMethod } from './PaymentMethod';
import type { ProductObject } from './ProductObject';

/** The offers that one of the methods can pay, in their order. */
export function getSupportedSubscriptionPlanOffers(
  plan: ProductObject,
  methods: readonly PaymentMethod[],
): OfferObject[] {
  return plan.offers.filter((offer) => methods.some((method) => isPaymentMethodSupportedByOffer(plan, offer, method)));
}

function isPaymentMethodSupportedByOffer(plan: ProductObject, offer: OfferObject, method: PaymentMethod): boolean {
  const isUnknownToStore = method.managedByExternalStore && !plan.externalId;
  return offer.isPaymentMethodSupported(method.id) && (!isUnknownToStore || offer.isFree());
}
