/*
 * Turns a voucher code into a reduced price. requireDiscount finds the discount or throws the
 * fitting refusal, applyDiscount does the sum, and the result is either shown as it is or cut off
 * at zero for a bill. Redeeming freezes that price together with the span in which it holds.
 */
import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import { VoucherApplyErrors } from '../../src/backoffice/json/protocol/errorCodes';
import { DAY_MS } from '../catalogue/time';
import { Refusal } from '../server/jsonReply';
import type { RedeemedVoucher } from './HeldSubscription';

export interface Discount {
  readonly type: 'amount' | 'percentage';
  readonly value: number;
}

/** In euros, or of a hundred. */
const DISCOUNTS: ReadonlyMap<string, Discount> = new Map<string, Discount>([
  ['MINUS5', { type: 'amount', value: 5 }],
  ['MINUS20', { type: 'percentage', value: 20 }],
  ['TOOMUCH', { type: 'amount', value: 100 }],
]);

export const DISCOUNTED_BILLINGS = 3;
/**
 * 3 billings of 30 days make 90 days, whatever the length of the real months.
 */
export const DISCOUNTED_MS = DISCOUNTED_BILLINGS * 30 * DAY_MS;

/** Each refusal has a code of its own name. */
export function requireDiscount(code: string): Discount {
  const discount = DISCOUNTS.get(code.toUpperCase());
  if (discount) return discount;
  // A code that spells the name of a refusal, in capitals or not, is answered with that refusal;
  // others are not found.
  const reason = Object.values(VoucherApplyErrors).find((known) => known.toUpperCase() === code.toUpperCase());
  const { VoucherNotFound } = VoucherApplyErrors;
  throw new Refusal(HttpStatus.BadRequest, 'The voucher can’t be used', reason ?? VoucherNotFound);
}

/** Below nothing where the voucher is worth more than the price. */
export function applyDiscount({ type, value }: Discount, price: number): number {
  // Rounded to cents: 20 percent off 9.99 is 7.992 and becomes 7.99.
  return Math.round((type === 'amount' ? price - value : price * (1 - value / 100)) * 100) / 100;
}

export function getDiscountedPrice(code: string, price: number): number {
  return Math.max(0, applyDiscount(requireDiscount(code), price));
}

/** For some bills, of which the first comes at that time. */
export function redeem(code: string, price: number, fromMs: number): RedeemedVoucher {
  // The price is worked out once, here, and not again for each bill.
  return { code, discountedPrice: getDiscountedPrice(code, price), fromMs, untilMs: fromMs + DISCOUNTED_MS };
}

export function voucherJson({ code, discountedPrice, untilMs }: RedeemedVoucher): object {
  return { code, discountedPrice, discountedUntil: new Date(untilMs).toISOString() };
}
