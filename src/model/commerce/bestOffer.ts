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
