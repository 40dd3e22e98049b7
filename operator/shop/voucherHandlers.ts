/*
 * Redeems voucher codes and tells what a code is worth. A code redeemed for a held subscription
 * becomes a discount on its coming bills; without a subscription it must be one of the product
 * codes, which gives away a product through an order of amount 0. The household's set of redeemed
 * codes is written by that second way and read by both redeemVoucher and getVoucher. Discounts
 * themselves are worked out in vouchers.ts.
 */
import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import { VoucherApplyErrors } from '../../src/backoffice/json/protocol/errorCodes';
import type { BackOfficeHandlers, Call } from '../backOffice/call';
import { refuseIfAway } from '../backOffice/call';
import { Refusal } from '../server/jsonReply';
import { jsonBodyOf, requireText } from '../server/request';
import { UNPAID_START_MS } from './HeldSubscription';
import { MIDDLE_PLAN, PLANS } from './plans';
import { isPlan } from './products';
import { HeldStatus } from './statuses';
import { requireHeld } from './subscriptionHandlers';
import { applyDiscount, DISCOUNTED_BILLINGS, DISCOUNTED_MS, redeem, requireDiscount, voucherJson } from './vouchers';

/** The codes that unlock something, each once for an account. */
const PRODUCT_CODES: ReadonlyMap<string, number> = new Map([
  ['FILM', 102],
  ['PACKAGE', 121],
  ['PREMIERES', 128],
  ['GIFT3', MIDDLE_PLAN.id],
]);

export const voucherHandlers = {
  /** With a subscription it makes the next bills of that cheaper; otherwise it pays for what it names. */
  redeemVoucher(call) {
    const { request, household, shop, nowMs } = call;
    const { voucherCode, userSubscriptionId } = jsonBodyOf(request);
    refuseIfAway(call);
    // Codes are compared and remembered in capitals, so "film" and "FILM" are one code and can't
    // be spent separately.
    const code = requireText(voucherCode, 'voucherCode').toUpperCase();
    if (userSubscriptionId) {
      const held = requireHeld(call, userSubscriptionId);
      const { endMs } = held.getPeriod(nowMs);
      // The discount starts when the present period ends, so the price is that of the order in
      // force at that time. If another plan has been ordered to begin then, its price is the one
      // reduced.
      const voucher = redeem(code, held.getOrder(endMs).fields.amount, endMs);
      held.addVoucher(voucher);
      return { voucher: voucherJson(voucher) };
    }
    const product = shop.findProduct(PRODUCT_CODES.get(code) ?? 0);
    const isSpent = household.redeemedVouchers.has(code);
    if (!product || isSpent) {
      // Clients take a list of errors for one of refused fields.
      const details = { errors: undefined };
      throw new Refusal(HttpStatus.UnprocessableEntity, isSpent ? 'Spent' : 'Unknown', undefined, details);
    }
    // Marked only after both checks, so a refused attempt spends nothing.
    household.redeemedVouchers.add(code);
    const order = { paymentMethodId: 'voucher', amount: 0, currency: 'EUR', createdMs: nowMs } as const;
    if (isPlan(product)) {
      const held = household.subscribe({ ...order, product }, 'DELIVERED');
      // The later of the two times is 90 days from now: three billings of 30 days.
      held.setStatus(HeldStatus.Active, nowMs + UNPAID_START_MS, nowMs + DISCOUNTED_MS);
    } else {
      household.addOrder({ ...order, product }, 'DELIVERED');
    }
    // Only a product with exactly one asset names it; for several, the client has just the product
    // to go by.
    return { productId: product.id, assetUid: product.assetIds.length === 1 ? product.assetIds[0] : undefined };
  },

  getVoucher(call, { code }) {
    const name = code.toUpperCase();
    if (call.household.redeemedVouchers.has(name)) {
      throw new Refusal(HttpStatus.BadRequest, 'Spent', VoucherApplyErrors.VoucherAlreadyRedeemed);
    }
    // This code gives a product and has no entry among the discounts, so requireDiscount below
    // would refuse it.
    if (name === 'GIFT3') {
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
      recurring: true,
      discountedBillings: DISCOUNTED_BILLINGS,
      freeTrialDays: 0,
    };
  },

  getVoucherDetails(call: Call) {
    const { code, amount, currency } = jsonBodyOf(call.request);
    const discount = requireDiscount(requireText(code, 'code'));
    const price = Number(amount);
    // TOOMUCH on a price of 10 leaves -90, which becomes an amount of 0 and a lostAmount of 90.
    // MINUS5 on 10 leaves 5, and nothing is lost.
    const left = applyDiscount(discount, price);
    return {
      discountType: discount.type,
      discountValue: discount.value,
      amount: Math.max(0, left),
      lostAmount: Math.max(0, -left),
      currency,
      recurring: true,
      discountedBillings: DISCOUNTED_BILLINGS,
      freeTrialDays: 0,
    };
  },
} satisfies Partial<BackOfficeHandlers>;
