import { modelContext } from '../../ModelContext';
import { ProductType } from '../../media/mediaTypes';
import type { OrderObject } from '../OrderObject';
import type { ProductObject } from '../ProductObject';
import type { PaymentMethodId } from '../paymentTypes';
import { InvalidVoucherCodeError } from './InvalidVoucherCodeError';
import type { DiscountVoucher, GiftVoucher } from './Voucher';
import type { VoucherInfo, VoucherReference } from './voucherTypes';
import { VoucherReferenceType } from './voucherTypes';

/** One for each offer that costs something and each of the methods that may pay it. */
function getVoucherReferences(
  product: ProductObject,
  paymentMethodIds: readonly PaymentMethodId[],
): VoucherReference[] {
  const ofProduct = {
    referenceType: VoucherReferenceType.Product,
    referenceId: product.id,
    name: product.name,
    ...billingOf(product),
  };
  return product.offers
    .filter((offer) => !offer.isFree())
    .flatMap((offer) =>
      paymentMethodIds
        .filter((id) => offer.isPaymentMethodSupported(id))
        .map((paymentMethodId) => ({ ...ofProduct, price: offer.price, currency: offer.currency, paymentMethodId })),
    );
}

export function getVoucherReferenceForOrder(order: OrderObject, product: ProductObject): VoucherReference {
  return {
    referenceType: VoucherReferenceType.Order,
    referenceId: order.id,
    name: order.productName,
    price: order.price,
    currency: order.currency,
    paymentMethodId: order.paymentMethodId,
    ...billingOf(product),
  };
}

/** Every price that it lowers, by product, then offer, then payment method. Fails when there is none. */
export function applyDiscountVoucher(voucher: DiscountVoucher, products: readonly ProductObject[]): VoucherInfo[] {
  const applied = products.flatMap(getPayableReferences).flatMap((reference) => {
    const details = voucher.apply({ ...reference, productId: reference.referenceId });
    return details ? [{ code: voucher.code, details, reference }] : [];
  });
  if (applied.length === 0) throw new InvalidVoucherCodeError('Discount voucher cannot be applied to any product');
  return applied;
}

/** Fails unless its plan is among the products and would cost something. */
export function applyGiftVoucher(voucher: GiftVoucher, products: readonly ProductObject[]): VoucherInfo {
  const plans = products.filter((product) => product.type === ProductType.Subscription);
  for (const reference of plans.flatMap(getPayableReferences)) {
    const details = voucher.apply({ productId: reference.referenceId });
    if (details) return { code: voucher.code, details, reference };
  }
  throw new InvalidVoucherCodeError('Gift voucher cannot be applied to any product');
}

function getPayableReferences(product: ProductObject): VoucherReference[] {
  const enabledIds = modelContext.payment.paymentMethods.map((method) => method.id);
  return getVoucherReferences(product, enabledIds);
}

function billingOf({ billingPeriod, nonRecurring = false }: ProductObject) {
  return { billingPeriod, nonRecurring };
}
