import { Log } from '../../core/log';
import { getBestOffer } from '../../model/commerce/bestOffer';
import type { OfferObject } from '../../model/commerce/OfferObject';
import type { MaybeMedia } from '../../model/media/guards';
import { isEvent, isTitle } from '../../model/media/guards';
import type { Product } from '../../model/media/Product';
import { getBuyProducts, getRentProducts } from '../../model/media/purchase';
import { addForceLTRUnicode } from '../directionalUnicode';
import type { Translate } from '../i18n';
import { getLocale } from '../locale';

// Making a formatter takes milliseconds on a television, so each is made once.
const formats = new Map<string | undefined, Intl.NumberFormat>();

/** "€4.50", whatever the language of the interface. Never fails. */
export function formatCurrency(amount: number, currency: string | undefined): string {
  try {
    const format = formats.get(currency) ?? new Intl.NumberFormat('en', { style: 'currency', currency });
    formats.set(currency, format);
    const price = format.format(amount);
    // Behind Arabic letters its sign would otherwise change sides.
    return getLocale().isRtl ? addForceLTRUnicode(price) : price;
  } catch {
    Log.debug('formatCurrency', `Couldn't format currency='${currency}' properly. Using fallback format.`);
    return currency ? `${currency} ${amount}` : String(amount);
  }
}

export function getBuyPrice(media: MaybeMedia): string {
  return formatOffer(findBuyOffer(media));
}

export function getRentPrice(media: MaybeMedia): string {
  return formatOffer(findRentOffer(media));
}

export function getBuyButtonText(translate: Translate, media: MaybeMedia): string {
  return wordPurchase(translate, 'buy', getBuyPrice(media));
}

export function getRentButtonText(translate: Translate, media: MaybeMedia): string {
  return wordPurchase(translate, 'rent', getRentPrice(media));
}

/** "Rent for €4.50", or "Rent" alone without a price. */
export function wordPurchase(translate: Translate, kind: 'buy' | 'rent', price: string): string {
  return price ? translate(`payments.${kind}WithPrice`, { price }) : translate(`mediaDetails.${kind}`);
}

/** Of a title, its offer if it has only one; of an event, the cheapest. */
function findBuyOffer(media: MaybeMedia): OfferObject | undefined {
  if (isTitle(media)) return findOnlyOffer(getBuyProducts(media));
  return isEvent(media) ? getBestOffer(getBuyProducts(media).flatMap(({ offers }) => offers)) : undefined;
}

function findRentOffer(media: MaybeMedia): OfferObject | undefined {
  return isTitle(media) ? findOnlyOffer(getRentProducts(media)) : undefined;
}

function findOnlyOffer([product, ...others]: readonly Product[]): OfferObject | undefined {
  return others.length === 0 && product?.offers.length === 1 ? product.offers[0] : undefined;
}

function formatOffer(offer: OfferObject | undefined): string {
  return offer ? formatPrice(offer.price, offer.currency) : '';
}

/** Empty for what is free in no currency: nobody could tell what a mere "0" stands for. */
export function formatPrice(amount: number, currency: string | undefined): string {
  return amount === 0 && !currency ? '' : formatCurrency(amount, currency);
}
