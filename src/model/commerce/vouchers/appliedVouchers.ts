import { modelContext } from '../../ModelContext';
import type { AppliedVoucherDetails, DiscountVoucherDetails, GiftVoucherDetails, VoucherInfo } from './voucherTypes';
import { VoucherDiscountType, VoucherReferenceType } from './voucherTypes';

/** Those of one plan that lower its price in the currency. A gift holds in all. */
function filterProductVouchersInfo(
  vouchers: readonly VoucherInfo[] | undefined,
  productId: string | undefined,
  currency: string | undefined,
): VoucherInfo[] | undefined {
  if (!productId || !currency) return undefined;
  return vouchers?.filter(
    ({ reference, details }) =>
      reference.referenceType === VoucherReferenceType.Product &&
      reference.referenceId === productId &&
      (isGiftVoucherDetails(details) || reference.currency === currency),
  );
}

/** The one that holds when the plan is paid with that method, by default the current one. A gift holds with any. */
export function findProductVoucherInfo(
  vouchers: readonly VoucherInfo[] | undefined,
  productId: string | undefined,
  currency: string | undefined,
  paymentMethodId = modelContext.payment.paymentMethods[0]?.id,
): VoucherInfo | undefined {
  if (!paymentMethodId) return undefined;
  return filterProductVouchersInfo(vouchers, productId, currency)?.find(
    ({ reference, details }) => isGiftVoucherDetails(details) || reference.paymentMethodId === paymentMethodId,
  );
}

/** Only when a gift is all that was applied. */
export function getGiftVoucherCode(vouchers: readonly VoucherInfo[] | undefined): string | undefined {
  const only = vouchers?.length === 1 ? vouchers[0] : undefined;
  return isGiftVoucherDetails(only?.details) ? only.code : undefined;
}

export function isDiscountVoucherDetails(
  details: AppliedVoucherDetails | undefined,
): details is DiscountVoucherDetails {
  const type = details?.discountType;
  return type === VoucherDiscountType.Amount || type === VoucherDiscountType.Percentage;
}

export function isGiftVoucherDetails(details: AppliedVoucherDetails | undefined): details is GiftVoucherDetails {
  return details?.discountType === VoucherDiscountType.Gift;
}
