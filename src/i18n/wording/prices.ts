import { Log } from '../../core/log';
import type { OfferObject } from '../../model/commerce/OfferObject';
import type { MaybeMedia } from '../../model/media/guards';
import { isEvent, isTitle } from '../../model/media/guards';
import type { Product } from '../../model/media/Product';
import { getBuyProducts, getRentProducts } from '../../model/media/purchase';
import type { Translate } from '../i18n';

// Making a formatter takes milliseconds on a television, so each is made once.
const formats = new Map<string | undefined, Intl.NumberFormat>();

/** "€4.50", whatever the language of the interface. Never fails. */
export function formatCurrency(amount: number, currency: string | undefined): string {
  try {
    const format = formats.get(currency) ?? new Intl.NumberFormat('en', { style: 'currency', currency });
    formats.set(currency, format);
    return format.format(amount);
  } catch {
    Log.debug('formatCurrency', `Couldn't format currency='${currency}' properly. Using fallback format.`);
    return currency ? `${currency} ${amount}` : String(amount);
  }
}

/** Of a title, its price if it has only one; of an event, its lowest. Otherwise "". */
export function getBuyPrice(media: MaybeMedia): string {
  if (isTitle(media)) return formatOffer(findOnlyOffer(getBuyProducts(media)));
  if (!isEvent(media)) return '';
  const offers = getBuyProducts(media).flatMap((product) => (product.isAllowed() ? product.offers : []));
  return formatOffer(offers.sort((first, second) => first.price - second.price)[0]);
}

/** Of a title that has only one. Otherwise "". */
export function getRentPrice(media: MaybeMedia): string {
  return isTitle(media) ? formatOffer(findOnlyOffer(getRentProducts(media))) : '';
}

export function getBuyButtonText(translate: Translate, media: MaybeMedia): string {
  const price = getBuyPrice(media);
  return price ? translate('payments.buyWithPrice', { price }) : translate('mediaDetails.buy');
}

export function getRentButtonText(translate: Translate, media: MaybeMedia): string {
  const price = getRentPrice(media);
  return price ? translate('payments.rentWithPrice', { price }) : translate('mediaDetails.rent');
}

function findOnlyOffer([product, ...others]: readonly Product[]): OfferObject | undefined {
  return others.length === 0 && product?.offers.length === 1 ? product.offers[0] : undefined;
}

function formatOffer(offer: OfferObject | undefined): string {
  return offer ? formatCurrency(offer.price, offer.currency) : '';
}
