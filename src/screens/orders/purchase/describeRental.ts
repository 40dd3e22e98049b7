import type { Translate } from '../../../i18n/i18n';
import { formatRentalDuration, getRentalDurationLabel } from '../../../i18n/wording/purchaseTerms';
import type { ProductForSale } from './Purchase';

/** How long it can be watched; "" for what is bought for good. */
export function describeRental(t: Translate, product: ProductForSale): string {
  if (product.isPPV) return t('payments.dialog.ppvDisclaimer');
  if (!product.isAvailableToRent) return '';
  const label = getRentalDurationLabel(t, product);
  return label || !product.duration ? label : formatRentalDuration(product.duration, t);
}
