import type { OfferObject } from './OfferObject';
import type { ProductObject } from './ProductObject';
import type { VoucherInfo } from './vouchers/voucherTypes';

/** From when a subscription has another plan, and what that costs. */
export type PlanChangeTerms =
  | { readonly kind: 'nextPeriod' }
  | {
      readonly kind: 'now';
      /** Due at once; below 0 it is given back. */
      readonly dueAmount: number;
      /** With which the back office keeps its word for some minutes. */
      readonly token?: string;
      /** That the change leads to. */
      readonly period?: BillingPeriod;
    };

export interface BillingPeriod {
  readonly start: Date;
  readonly end: Date;
}

/** What the viewer wants, as it was shown. */
export interface PlanChangeWish {
  readonly plan: ProductObject;
  readonly offer: OfferObject;
  /** A discount. */
  readonly voucher?: VoucherInfo;
}

export interface AgreedPlanChange extends PlanChangeWish {
  readonly terms: PlanChangeTerms;
}

/**
 * `restore`: nothing has changed. `change`: a subscription that was cancelled goes on, with the plan that it had.
 * `answer`: only the back office knows.
 */
export class PlanChangeError extends Error {
  override readonly name = 'PlanChangeError';

  constructor(
    readonly failed: 'restore' | 'change' | 'answer',
    cause: unknown,
  ) {
    super(`The ${failed} failed: ${cause}`, { cause });
  }
}
