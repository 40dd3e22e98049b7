import type { Translate } from '../../../i18n/i18n';
import { formatPrice, wordPurchase } from '../../../i18n/wording/prices';
import { formatRentalDuration, getRentalDurationLabel } from '../../../i18n/wording/purchaseTerms';
import type { Money } from '../../../model/commerce/paymentTypes';
import { getMediaDisplayName } from '../../../model/media/mediaTitles';
import type { ProductForSale, PurchaseSubject } from './TitlePurchase';

/** Not every back office has a name for the product. */
export function nameProduct(product: ProductForSale | undefined, { media }: PurchaseSubject): string {
  return product?.name || getMediaDisplayName(media);
}

/** What was pressed, where the product is a package or sells many films, and doesn't name it; "" elsewhere. */
export function nameContent(t: Translate, { name }: ProductForSale, { media }: PurchaseSubject): string {
  const pressed = getMediaDisplayName(media);
  const isNamed = !name || name.toLowerCase().includes(pressed.toLowerCase());
  return isNamed ? '' : t('payments.dialog.includes', { name: pressed });
}

/** On the button that pays: "Rent for €1.99". */
export function describePress(t: Translate, product: ProductForSale | undefined, { amount, currency }: Money): string {
  return wordPurchase(t, product?.isAvailableToRent ? 'rent' : 'buy', formatPrice(amount, currency));
}

/** How long it can be watched; "" for what is bought for good. */
export function describeRental(t: Translate, product: ProductForSale): string {
  if (product.isPPV) return t('payments.dialog.ppvDisclaimer');
  if (!product.isAvailableToRent) return '';
  const label = getRentalDurationLabel(t, product);
  return label || !product.duration ? label : formatRentalDuration(product.duration, t);
}
