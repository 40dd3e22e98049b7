import type { OfferObject } from './OfferObject';
import type { PaymentMethod } from './PaymentMethod';
import type { ProductObject } from './ProductObject';

/** The offers with which a plan can start, in their order. */
export function getSupportedSubscriptionPlanOffers(
  plan: ProductObject,
  methods: readonly PaymentMethod[],
): OfferObject[] {
  return plan.offers.filter((offer) => methods.some((method) => isPaymentMethodSupportedByOffer(plan, offer, method)));
}

/** What is free needs nobody who could charge for it. */
export function isPaymentMethodSupportedByOffer(
  plan: ProductObject,
  offer: OfferObject,
  { id, startsSubscriptions, managedByExternalStore }: PaymentMethod,
): boolean {
  const isPayable = startsSubscriptions && (!managedByExternalStore || Boolean(plan.externalId));
  return offer.isPaymentMethodSupported(id) && (isPayable || offer.isFree());
}
