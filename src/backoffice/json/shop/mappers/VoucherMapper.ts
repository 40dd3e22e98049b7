import { MWError } from '../../../../core/errors';
import { MWErrorType } from '../../../../core/errorTypes';
import { idOf, numberOf } from '../../../../core/lenient';
import { readEach, readRecord } from '../../../../core/wire';
import type { Voucher } from '../../../../model/commerce/vouchers/Voucher';
import {
  AmountDiscountVoucher,
  GiftVoucher,
  PercentageDiscountVoucher,
} from '../../../../model/commerce/vouchers/Voucher';
import type { AppliedVoucherDetails } from '../../../../model/commerce/vouchers/voucherTypes';
import { VoucherDiscountType } from '../../../../model/commerce/vouchers/voucherTypes';
import { mapPaymentMethodId } from './paymentMethodIds';

/** The code is the one that the viewer has entered. */
export function voucherFromJson(code: string, json: unknown): Voucher {
  const wire = readRecord(json, 'voucher');
  const { discountType, recurring, freeTrialDays } = wire.fields;
  const productIds = wire.each('productIds', (id) => idOf(id) || undefined);
  const discountedBillings = wire.optionalNumber('discountedBillings');
  if (discountType === VoucherDiscountType.Gift) {
    const [productId, ...others] = productIds;
    if (!productId || others.length > 0) throw unreadable('One product ID was expected for gift voucher');
    if (!discountedBillings || discountedBillings < 1) throw wire.error('discountedBillings', 'expected 1 at least');
    return new GiftVoucher({ code, productId, discountedBillings });
  }
  const fields = {
    code,
    productIds,
    paymentMethodsIds: readEach(wire.fields.paymentMethodIds ?? [], 'voucher.paymentMethodIds', mapPaymentMethodId),
    recurring: recurring === true,
    discountedBillings,
    freeTrialDays: numberOf(freeTrialDays),
    discountValue: wire.number('discountValue'),
  };
  if (discountType === VoucherDiscountType.Percentage) return new PercentageDiscountVoucher(fields);
  if (discountType !== VoucherDiscountType.Amount) throw unreadable(`Unsupported discount type ${discountType}`);
  return new AmountDiscountVoucher({ ...fields, discountCurrency: wire.text('discountCurrency') });
}

export function voucherDetailsFromJson(json: unknown): AppliedVoucherDetails {
  const wire = readRecord(json, 'voucherDetails');
  const { discountType, recurring, freeTrialDays, lostAmount } = wire.fields;
  const reduction = {
    amount: wire.number('amount'),
    lostAmount: numberOf(lostAmount),
    discountValue: wire.number('discountValue'),
    recurring: recurring === true,
    discountedBillings: wire.optionalNumber('discountedBillings'),
    freeTrialDays: numberOf(freeTrialDays),
  };
  if (discountType === VoucherDiscountType.Percentage) return { ...reduction, discountType };
  if (discountType !== VoucherDiscountType.Amount) throw unreadable(`Unsupported discount type ${discountType}`);
  return { ...reduction, discountType, currency: wire.text('currency') };
}

function unreadable(message: string): MWError {
  return new MWError(MWErrorType.BOBadResponse, message);
}
