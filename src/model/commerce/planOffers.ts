import type { OfferObject } from './OfferObject';
import type { PaymentMethod } from './PaymentMethod';
import { isPrimaryPaymentMethod } from './PaymentMethod';
import type { ProductObject } from './ProductObject';
import { getSupportedSubscriptionPlanOffers } from './payableOffers';

/** The plans that can be paid. Changes them: each keeps only its payable offers, the preferred one first. */
export function getSupportedSubscriptionPlans(
  plans: readonly ProductObject[],
  methods: readonly PaymentMethod[],
): ProductObject[] {
  const supported: ProductObject[] = [];
  for (const plan of plans) {
    const offers = getSupportedSubscriptionPlanOffers(plan, methods);
    if (offers.length === 0) continue;
    plan.offers = inOrderOfPreference(offers);
    supported.push(plan);
  }
  return supported;
}

/** The offer that stands for the plan: its first, or with a currency the first that is free or in that currency. */
export function getUserSubscriptionOffer(plan: ProductObject, currency?: string): OfferObject | undefined {
  return currency ? plan.offers.find((offer) => offer.isCurrencySupported(currency)) : plan.offers[0];
}

export function isFreeSubscriptionPlan(plan: ProductObject): boolean {
  return plan.offers[0]?.isFree() ?? false;
}

// Not `sort`: prices in different currencies don't compare, so it would leave 9 EUR, 5 USD, 4 EUR as they stand.
function inOrderOfPreference(offers: readonly OfferObject[]): OfferObject[] {
  const ordered: OfferObject[] = [];
  for (const offer of offers) {
    const index = ordered.findIndex((other) => compareByPaymentMethodTypeAndPriceAscending(offer, other) < 0);
    ordered.splice(index < 0 ? ordered.length : index, 0, offer);
  }
  return ordered;
}

function compareByPaymentMethodTypeAndPriceAscending(first: OfferObject, second: OfferObject): number {
  if (isPrimary(first) !== isPrimary(second)) return isPrimary(first) ? -1 : 1;
  return first.currency === second.currency ? first.price - second.price : 0;
}

function isPrimary({ paymentMethodId }: OfferObject): boolean {
  return !paymentMethodId || isPrimaryPaymentMethod(paymentMethodId);
}
