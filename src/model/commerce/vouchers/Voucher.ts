import type { PaymentMethodId } from '../paymentTypes';
import type { FinalAmount } from './discountAmounts';
import { calculateFinalAmountWithAmountDiscount, calculateFinalAmountWithPercentageDiscount } from './discountAmounts';
import type { DiscountVoucherDetails, GiftVoucherDetails } from './voucherTypes';
import { VoucherDiscountType, VoucherType } from './voucherTypes';

export type Voucher = DiscountVoucher | GiftVoucher;

export type DiscountVoucherFields = Omit<DiscountVoucher, 'type' | 'apply'>;

export interface DiscountTarget {
  readonly productId: string;
  readonly paymentMethodId: PaymentMethodId;
  readonly price: number;
  readonly currency?: string;
}

/** Lowers the price of some plans, for some payment methods. */
export abstract class DiscountVoucher {
  readonly type = VoucherType.Discount;
  /** As the viewer entered it. */
  readonly code: string;
  readonly productIds: readonly string[];
  readonly paymentMethodsIds: readonly PaymentMethodId[];
  readonly recurring: boolean;
  /** How many, if it recurs; absent for all. */
  readonly discountedBillings?: number;
  readonly freeTrialDays: number;
  readonly discountValue: number;

  constructor(fields: DiscountVoucherFields) {
    this.code = fields.code;
    this.productIds = fields.productIds;
    this.paymentMethodsIds = fields.paymentMethodsIds;
    this.recurring = fields.recurring;
    this.discountedBillings = fields.discountedBillings;
    this.freeTrialDays = fields.freeTrialDays;
    this.discountValue = fields.discountValue;
  }

  /** Nothing where the voucher doesn't fit. */
  abstract apply(target: DiscountTarget): DiscountVoucherDetails | undefined;

  protected covers({ productId, paymentMethodId }: DiscountTarget): boolean {
    return this.productIds.includes(productId) && this.paymentMethodsIds.includes(paymentMethodId);
  }

  protected detailsFor({ amountAfterDiscount, lostAmount }: FinalAmount) {
    const { discountValue, recurring, discountedBillings, freeTrialDays } = this;
    return { amount: amountAfterDiscount, lostAmount, discountValue, recurring, discountedBillings, freeTrialDays };
  }
}

export class AmountDiscountVoucher extends DiscountVoucher {
  readonly discountCurrency: string;

  constructor(fields: DiscountVoucherFields & { readonly discountCurrency: string }) {
    super(fields);
    this.discountCurrency = fields.discountCurrency;
  }

  apply(target: DiscountTarget): DiscountVoucherDetails | undefined {
    if (target.currency !== this.discountCurrency || !this.covers(target)) return undefined;
    return {
      discountType: VoucherDiscountType.Amount,
      currency: this.discountCurrency,
      ...this.detailsFor(calculateFinalAmountWithAmountDiscount(target.price, this.discountValue)),
    };
  }
}

export class PercentageDiscountVoucher extends DiscountVoucher {
  apply(target: DiscountTarget): DiscountVoucherDetails | undefined {
    if (!this.covers(target)) return undefined;
    return {
      discountType: VoucherDiscountType.Percentage,
      ...this.detailsFor(calculateFinalAmountWithPercentageDiscount(target.price, this.discountValue)),
    };
  }
}

/** Grants one plan for a number of billings, without payment. */
export class GiftVoucher {
  readonly type = VoucherType.Gift;
  readonly code: string;
  readonly productId: string;
  readonly discountedBillings: number;

  constructor(fields: Omit<GiftVoucher, 'type' | 'apply'>) {
    this.code = fields.code;
    this.productId = fields.productId;
    this.discountedBillings = fields.discountedBillings;
  }

  /** Nothing for another plan. */
  apply({ productId }: { readonly productId: string }): GiftVoucherDetails | undefined {
    if (productId !== this.productId) return undefined;
    return {
      discountType: VoucherDiscountType.Gift,
      amount: 0,
      lostAmount: 0,
      discountValue: 100,
      recurring: true,
      discountedBillings: this.discountedBillings,
      freeTrialDays: 0,
    };
  }
}
