import type { PaymentMethodId } from './paymentMethods';

export enum VoucherType {
  Discount = 'discount',
  Gift = 'gift',
}

export enum VoucherDiscountType {
  Amount = 'Amount',
  Percentage = 'Percentage',
  Gift = 'Gift',
}

export enum VoucherReferenceType {
  Order = 'order',
  Product = 'product',
}

export interface DiscountVoucher {
  readonly type: VoucherType.Discount;
  readonly code: string;
  readonly productIds: readonly string[];
  readonly paymentMethodsIds: readonly PaymentMethodId[];
  /** An amount in `discountCurrency`, or without that a percentage. */
  readonly discountValue: number;
  readonly discountCurrency?: string;
}

export interface GiftVoucher {
  readonly type: VoucherType.Gift;
  readonly code: string;
  readonly productId: string;
  readonly discountedBillings: number;
}

export type Voucher = DiscountVoucher | GiftVoucher;

export interface AppliedVoucherDetails {
  readonly discountType: VoucherDiscountType;
  readonly discountValue: number;
  /** The price after the discount. */
  readonly amount: number;
  readonly recurring: boolean;
  readonly discountedBillings?: number;
  readonly freeTrialDays: number;
}

export interface UserSubscriptionVoucher {
  readonly code: string;
  readonly discountedPrice: number;
  readonly discountedUntil?: Date;
}
