import type { Translate } from '../../../i18n/i18n';
import { getPaymentMethodTypeDescriptionKey } from '../../../i18n/wording/paymentTypeNames';
import { formatPriceOfPeriod } from '../../../i18n/wording/purchaseTerms';
import type { OrderListItem, OrderObject } from '../../../model/commerce/OrderObject';
import { OrderListItemType } from '../../../model/commerce/orderTypes';
import type { ProductObject } from '../../../model/commerce/ProductObject';
import { mapPaymentMethodIdToPaymentMethodType } from '../../../model/commerce/paymentMappings';
import type { MediaObject } from '../../../model/media/MediaObject';
import { findMetadata, getLongestSynopsis } from '../../../model/media/mediaDescription';

/** "€9.99", or "€9.99 / month" for a plan. */
export function describeOrderPrice(
  t: Translate,
  { price, currency }: OrderListItem,
  product: ProductObject | undefined,
): string {
  if (price === undefined) return '';
  if (price === 0) return t('subscription.tile.free');
  return formatPriceOfPeriod(t, { amount: price, currency }, product?.billingPeriod);
}

/** By the shop, and else by the film. Where only purchased products are listed, the film comes first. */
export function describeOrdered({ type }: OrderListItem, product?: ProductObject, media?: MediaObject): string {
  const { description = '' } = product ?? {};
  const synopsis = media ? getLongestSynopsis(findMetadata(media)) : '';
  return type === OrderListItemType.Vrx8OrderBased ? description || synopsis : synopsis || description;
}

/** Nothing where the method takes several kinds of means. What was free, or a gift, was paid with none. */
export function describeOrderPayment(t: Translate, { price, paymentMethodId }: OrderObject): string | undefined {
  if (price === 0) return t('subscription.result.paymentTypes.none');
  const key = getPaymentMethodTypeDescriptionKey(mapPaymentMethodIdToPaymentMethodType(paymentMethodId));
  return key && t(key);
}
