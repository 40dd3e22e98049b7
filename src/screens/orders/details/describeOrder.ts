import type { Translate } from '../../../i18n/i18n';
import { getPaymentMethodTypeDescriptionKey } from '../../../i18n/wording/paymentTypeNames';
import { formatPriceOfPeriod } from '../../../i18n/wording/purchaseTerms';
import type { OrderListItem, OrderObject } from '../../../model/commerce/OrderObject';
import type { ProductObject } from '../../../model/commerce/ProductObject';
import { mapPaymentMethodIdToPaymentMethodType } from '../../../model/commerce/paymentMappings';
import { PaymentMethodId } from '../../../model/commerce/paymentTypes';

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

/** Nothing where the method takes several kinds of means, or where nothing was to be paid. */
export function describeOrderPayment(t: Translate, { price, paymentMethodId }: OrderObject): string | undefined {
  if (price === 0 && paymentMethodId !== PaymentMethodId.Voucher) return undefined;
  const key = getPaymentMethodTypeDescriptionKey(mapPaymentMethodIdToPaymentMethodType(paymentMethodId));
  return key && t(key);
}
