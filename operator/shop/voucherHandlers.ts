import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import { VoucherApplyErrors } from '../../src/backoffice/transport/protocol/errorCodes';
import { UserSubscriptionStatus } from '../../src/model/commerce/subscriptionTypes';
import type { BackOfficeHandlers, Call } from '../backOffice/call';
import { refuseIfAway } from '../backOffice/call';
import { DAY_MS } from '../catalogue/time';
import { Refusal } from '../server/jsonReply';
import { jsonBodyOf, requireText } from '../server/request';
import type { RedeemedVoucher } from './HeldSubscription';
import { PLANS } from './plans';
import { requireHeld } from './subscriptionHandlers';

interface Discount {
  readonly type: 'amount' | 'percentage';
  readonly value: number;
}

/** The codes that unlock something, each once for an account. */
const PRODUCT_CODES: ReadonlyMap<string, number> = new Map([
  ['FILM', 102],
  ['PACKAGE', 121],
  ['GIFT3', 202],
]);

/** In euros, or of a hundred. */
const DISCOUNTS: ReadonlyMap<string, Discount> = new Map<string, Discount>([
  ['MINUS5', { type: 'amount', value: 5 }],
  ['MINUS20', { type: 'percentage', value: 20 }],
  ['TOOMUCH', { type: 'amount', value: 100 }],
]);
const DISCOUNTED_BILLINGS = 3;

export const voucherHandlers = {
  /** With a subscription it makes that cheaper; otherwise it pays for what it names. */
  redeemVoucher(call) {
    const { request, household, shop, nowMs } = call;
    const { voucherCode, userSubscriptionId } = jsonBodyOf(request);
    refuseIfAway(call);
    const code = requireText(voucherCode, 'voucherCode').toUpperCase();
    if (userSubscriptionId) {
      const held = requireHeld(call, userSubscriptionId);
      held.voucher = redeem(code, held.getPlan(nowMs).price.amount, nowMs);
      return { voucher: held.voucher };
    }
    const product = shop.findProduct(PRODUCT_CODES.get(code) ?? 0);
    const isSpent = household.redeemedVouchers.has(code);
    if (!product || isSpent) {
      // Clients take a list of errors for one of refused fields.
      const details = { errors: undefined };
      throw new Refusal(HttpStatus.UnprocessableEntity, isSpent ? 'Spent' : 'Unknown', undefined, details);
    }
    household.redeemedVouchers.add(code);
    household.addOrder({ product, paymentMethodId: 'voucher', amount: 0, createdMs: nowMs }, 'DELIVERED');
    if (product.plan) {
      const giftMs = DISCOUNTED_BILLINGS * 30 * DAY_MS;
      household.subscriptions.at(-1)?.setStatus(UserSubscriptionStatus.Active, nowMs, nowMs + giftMs);
    }
    return { productId: product.id, assetUid: product.assetIds.length === 1 ? product.assetIds[0] : undefined };
  },

  getVoucher(call, { code }) {
    const name = code.toUpperCase();
    if (name === 'GIFT3' && !call.household.redeemedVouchers.has(name)) {
      const productIds = [PRODUCT_CODES.get(name)];
      return { discountType: 'product_gift_code', productIds, discountedBillings: DISCOUNTED_BILLINGS };
    }
    const { type, value } = requireDiscount(name);
    return {
      discountType: type,
      discountCurrency: type === 'amount' ? 'EUR' : undefined,
      discountValue: value,
      productIds: PLANS.map(({ id }) => id),
      paymentMethodIds: call.shop.paymentMethods,
      recurring: false,
      discountedBillings: DISCOUNTED_BILLINGS,
      freeTrialDays: 0,
    };
  },

  getVoucherDetails(call: Call) {
    const { code, amount, currency } = jsonBodyOf(call.request);
    const discount = requireDiscount(requireText(code, 'code').toUpperCase());
    const price = Number(amount);
    const left = applyDiscount(discount, price);
    return {
      discountType: discount.type,
      discountValue: discount.value,
      amount: Math.max(0, left),
      lostAmount: Math.max(0, -left),
      currency,
      recurring: false,
      discountedBillings: DISCOUNTED_BILLINGS,
      freeTrialDays: 0,
    };
  },
} satisfies Partial<BackOfficeHandlers>;

/** Also for a code that comes with the start of a subscription. */
export function redeem(code: string, price: number, nowMs: number): RedeemedVoucher {
  const discountedPrice = Math.max(0, applyDiscount(requireDiscount(code.toUpperCase()), price));
  const discountedUntil = new Date(nowMs + DISCOUNTED_BILLINGS * 30 * DAY_MS).toISOString();
  return { code, discountedPrice, discountedUntil };
}

/** Each refusal has a code of its own name. */
function requireDiscount(code: string): Discount {
  const discount = DISCOUNTS.get(code);
  if (discount) return discount;
  const reason = Object.values(VoucherApplyErrors).find((known) => known.toUpperCase() === code);
  const { VoucherNotFound } = VoucherApplyErrors;
  throw new Refusal(HttpStatus.BadRequest, 'The voucher can’t be used', reason ?? VoucherNotFound);
}

/** Below nothing where the voucher is worth more than the price. */
function applyDiscount({ type, value }: Discount, price: number): number {
  return Math.round((type === 'amount' ? price - value : price * (1 - value / 100)) * 100) / 100;
}
