import type { PaymentMethodId } from '../paymentTypes';

export enum VoucherType {
  Discount = 'discount',
  Gift = 'gift',
}

/** The values are the back office's. */
export enum VoucherDiscountType {
  Amount = 'amount',
  Percentage = 'percentage',
  Gift = 'product_gift_code',
}

export enum VoucherReferenceType {
  Order = 'order',
  Product = 'product',
}

interface Reduction {
  /** The price after the discount. */
  readonly amount: number;
  /** 0, or negative: the part of a voucher's amount that exceeds the price. */
  readonly lostAmount: number;
  /** The amount or the percentage that is taken off. */
  readonly discountValue: number;
  /** It holds for more billings than the first. */
  readonly recurring: boolean;
  /** How many, if it recurs; absent for all. */
  readonly discountedBillings?: number;
  readonly freeTrialDays: number;
}

export type DiscountVoucherDetails =
  | (Reduction & { readonly discountType: VoucherDiscountType.Amount; readonly currency: string })
  | (Reduction & { readonly discountType: VoucherDiscountType.Percentage });

export type GiftVoucherDetails = Reduction & { readonly discountType: VoucherDiscountType.Gift };

/** What a voucher does to one price. */
export type AppliedVoucherDetails = DiscountVoucherDetails | GiftVoucherDetails;

/** One price that a voucher can apply to: of a plan with one payment method, or of an order. */
export interface VoucherReference {
  readonly referenceType: VoucherReferenceType;
  /** The id of the plan or the order. */
  readonly referenceId: string;
  readonly name: string;
  readonly price: number;
  readonly currency?: string;
  readonly paymentMethodId: PaymentMethodId;
  /** An ISO 8601 duration. */
  readonly billingPeriod?: string;
  readonly nonRecurring: boolean;
}

export interface VoucherInfo {
  readonly code: string;
  readonly details: AppliedVoucherDetails;
  readonly reference: VoucherReference;
}

/** What a code does to the plans that it was entered for. */
export type AppliedVoucher = AppliedDiscount | AppliedGift;

export interface AppliedDiscount {
  readonly type: VoucherType.Discount;
  /** One for each price that it lowers. */
  readonly vouchers: readonly VoucherInfo[];
}

export interface AppliedGift {
  readonly type: VoucherType.Gift;
  readonly voucher: VoucherInfo;
}

/** The voucher that a running subscription is paid with. */
export interface UserSubscriptionVoucher {
  readonly code: string;
  readonly discountedPrice?: number;
  /** An ISO 8601 time; absent for a discount without end. */
  readonly discountedUntil?: string;
}
