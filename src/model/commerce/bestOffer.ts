import { isOfferPaymentMethodSupported } from './isOfferPaymentMethodSupported';
import type { OfferObject } from './OfferObject';

/** The cheapest that the account can pay; of several at that price, the last. */
export function getBestOffer(offers: readonly OfferObject[]): OfferObject | undefined {
  let best: OfferObject | undefined;
  for (const offer of offers.filter(isOfferPaymentMethodSupported)) {
    if (!best || offer.price <= best.price) best = offer;
  }
  return best;
}

/** A free offer counts in every currency. */
export function getBestOfferInCurrency(offers: readonly OfferObject[], currency: string): OfferObject | undefined {
  return getBestOffer(offers.filter((offer) => offer.isCurrencySupported(currency)));
}

/** In the order in which the currencies first occur; of several at the lowest price, the first. */
export function getBestOffersForEachCurrency(offers: readonly OfferObject[]): OfferObject[] {
  const bestByCurrency = new Map<string | undefined, OfferObject>();
  for (const offer of offers.filter(isOfferPaymentMethodSupported)) {
    const best = bestByCurrency.get(offer.currency);
    if (!best || offer.price < best.price) bestByCurrency.set(offer.currency, offer);
  }
  return [...bestByCurrency.values()];
}
