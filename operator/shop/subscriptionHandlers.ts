/*
 * Answers calls about subscriptions: those on offer, those a customer holds, and how the latter
 * change or end. Immediate upgrades and unsubscribing take two steps: a preview packs its figures
 * into a token, and the later call reads the token back instead of taking the figures from the
 * client. Calls that name a held subscription find it through requireHeld, which searches the
 * caller's household only, while lists go through getListed and may lag behind. Times are measured
 * against the call's nowMs, so one answer describes one moment.
 */
import { SubscriptionChangeErrors } from '../../src/backoffice/json/protocol/errorCodes';
import type { BackOfficeHandlers, Call } from '../backOffice/call';
import { orNotFound } from '../server/jsonReply';
import { jsonBodyOf } from '../server/request';
import type { HeldSubscription } from './HeldSubscription';
import { orderJson, productJson } from './orderJson';
import type { Subscription } from './plans';
import { findSubscription, PLANS, SUBSCRIPTIONS } from './plans';
import type { PlanProduct } from './products';
import { findPrice } from './products';
import { getValueLeft, prorate, readToken, refusedChange, tokenOf } from './prorations';
import { payUpgrade } from './upgrades';
import { getDiscountedPrice, voucherJson } from './vouchers';

/**
 * The delay concerns lists only. requireHeld reads the household directly, so a new subscription
 * can be changed or ended before it is listed.
 */
const COPIED_SYSTEMS: readonly string[] = ['adyen', 'yuno'];
const COPIED_MS = 700;

export const subscriptionHandlers = {
  getSubscriptions: (call) => SUBSCRIPTIONS.map((subscription) => subscriptionJson(subscription, call)),

  getSubscriptionById: (call, { subscriptionId }) =>
    subscriptionJson(orNotFound(findSubscription(subscriptionId), 'subscription'), call),

  getUserSubscriptions: (call) => getListed(call).map((held) => heldJson(held, call)),

  getUserSubscriptionsBySubscriptionId(call, { subscriptionId }) {
    const subscription = orNotFound(findSubscription(subscriptionId), 'subscription');
    // A subscription counts under the plan it has at this moment, which need not be the one it was
    // first bought with.
    return getListed(call)
      .filter((held) => held.getPlan(call.nowMs).plan.subscriptionId === subscription.id)
      .map((held) => heldJson(held, call));
  },

  /** Only a higher plan can begin at once, and what that costs has been asked before. */
  updateSubscription(call) {
    const { household, request, nowMs } = call;
    const { userSubscriptionId, productId, offeredPrice, currency, immediateUpgrade, prorationPreviewToken } =
      jsonBodyOf(request);
    const { GeneralBadRequestError, UpgradeError } = SubscriptionChangeErrors;
    const held = requireHeld(call, userSubscriptionId);
    const product = requirePlan(productId);
    // The client sends back the price it was offered. If the plan has no such price, the change is
    // refused before anything is paid or ordered.
    const price = findPrice(product, offeredPrice, currency);
    if (!price || !held.isRunning(nowMs)) throw refusedChange(GeneralBadRequestError);
    if (immediateUpgrade === true) {
      // An equal level is refused too: from level 2 an immediate change may go to 3, but not to 2
      // or 1. Without immediateUpgrade any level is accepted.
      if (product.plan.level <= held.getPlan(nowMs).plan.level) throw refusedChange(UpgradeError);
      const proration = readToken(prorationPreviewToken, nowMs);
      // The amount in the token was worked out for one subscription and one plan, so it may not
      // pay for a different change.
      if (proration.userSubscriptionId !== held.id || proration.productId !== product.id) {
        throw refusedChange(GeneralBadRequestError);
      }
      // Payment comes before the order and the change of plan. payUpgrade throws when the card is
      // refused, and the customer then keeps the old plan with no order left over. For an amount
      // of zero or less it makes no bill.
      payUpgrade(call, held, Number(proration.prorationAmount));
    }
    // The new order is paid by the same means as the one in force now.
    const { paymentMethodId } = held.getOrder(nowMs).fields;
    const order = household.addOrder(
      { product, paymentMethodId, ...price, createdMs: nowMs, userSubscriptionId: held.id },
      'PENDING_DELIVERY',
    );
    held.changePlan(order, nowMs, immediateUpgrade === true);
  },

  revokeSubscription(call) {
    const { userSubscriptionId, forceImmediate } = jsonBodyOf(call.request);
    // Only the JSON value true ends it at once; a missing field or the text "true" counts as
    // false.
    requireHeld(call, userSubscriptionId).revoke(call.nowMs, forceImmediate === true);
  },

  unrevokeSubscription: (call) => requireHeld(call, jsonBodyOf(call.request).userSubscriptionId).restore(),

  unsubscribeSubscription(call) {
    // The subscription is taken from the token, so nobody can unsubscribe without having asked for
    // the preview. The ending is forced here, where revokeSubscription leaves that to the client.
    const { userSubscriptionId } = readToken(jsonBodyOf(call.request).unsubscribePreviewToken, call.nowMs);
    requireHeld(call, userSubscriptionId).revoke(call.nowMs, true);
  },

  getProration(call) {
    const { userSubscriptionId, productId, amount, currency, code } = jsonBodyOf(call.request);
    const { nowMs } = call;
    const held = requireHeld(call, userSubscriptionId);
    const product = requirePlan(productId);
    const price = findPrice(product, amount, currency);
    if (!price) throw refusedChange(SubscriptionChangeErrors.GeneralBadRequestError);
    // A voucher code lowers the new plan's price before the proration: with MINUS5 a price of 12
    // enters as 7. A code that gives no discount throws in getDiscountedPrice, and no token is
    // made.
    const due = prorate(held, product, code ? getDiscountedPrice(`${code}`, price.amount) : price.amount, nowMs);
    const original = held.getPeriod(nowMs);
    const time = (ms: number) => new Date(ms).toISOString();
    const proration = {
      userSubscriptionId: held.id,
      productId: product.id,
      prorationAmount: due.amount,
      currency,
      originalBillingPeriodStart: time(original.startMs),
      originalBillingPeriodEnd: time(original.endMs),
      targetBillingPeriodStart: time(due.target.startMs),
      targetBillingPeriodEnd: time(due.target.endMs),
    };
    // The amount goes out twice: in the open for the client to show, and inside the token, from
    // which updateSubscription charges it.
    return { prorationAmount: due.amount, prorationPreviewToken: tokenOf(proration, nowMs) };
  },

  getUnsubscribePreview(call) {
    const { nowMs } = call;
    const held = requireHeld(call, jsonBodyOf(call.request).userSubscriptionId);
    const { startMs, endMs } = held.getPeriod(nowMs);
    const { product, paymentMethodId, currency } = held.getOrder(nowMs).fields;
    // These figures are fixed at the time of the preview and reach the client only inside the
    // token.
    const preview = {
      userSubscriptionId: held.id,
      productId: product.id,
      paymentSystem: paymentMethodId,
      amountToRefund: getValueLeft(held, nowMs),
      currency,
      billingPeriodStart: new Date(startMs).toISOString(),
      billingPeriodEnd: new Date(endMs).toISOString(),
    };
    return { unsubscribePreviewToken: tokenOf(preview, nowMs) };
  },
} satisfies Partial<BackOfficeHandlers>;

/** Who pays in a form of Adyen's or Yuno's reads a copy, in which the newest comes first, and a moment late. */
function getListed({ household: { subscriptions }, shop, nowMs }: Call): readonly HeldSubscription[] {
  // With other means of payment the caller gets the household's own array, not a copy, hence the
  // readonly type.
  if (!COPIED_SYSTEMS.includes(shop.mainPaymentMethod)) return subscriptions;
  // A subscription created at 1000 is left out until nowMs reaches 1700. Both filter and
  // toReversed make new arrays, so the household keeps its own order.
  return subscriptions.filter(({ createdMs }) => nowMs >= createdMs + COPIED_MS).toReversed();
}

/** Another customer's subscription is as good as none. */
export function requireHeld({ household }: Call, id: unknown): HeldSubscription {
  // The id comes from a request body and may be of any type, so it is compared as text. A missing
  // one becomes "undefined" and finds nothing.
  return orNotFound(
    household.subscriptions.find((held) => held.id === `${id}`),
    'subscription of this customer',
  );
}

/**
 * The ids 121 and "121" are the same here. Only plans are searched, so the id of a film or a
 * package counts as not found.
 */
function requirePlan(id: unknown): PlanProduct {
  return orNotFound(
    PLANS.find((plan) => `${plan.id}` === `${id}`),
    'plan',
  );
}

/**
 * Lists every plan of the subscription, not just the one a customer holds. heldJson embeds the
 * same answer, so a change of shape here shows in both places.
 */
function subscriptionJson(subscription: Subscription, call: Call): object {
  const { language } = call.view;
  const { id, name, description, isMain = false, gracePeriod, suspensionPeriod } = subscription;
  return {
    id,
    name: name[language],
    description: description[language],
    mainSubscription: isMain,
    gracePeriod,
    suspensionPeriod,
    products: PLANS.filter(({ plan }) => plan.subscriptionId === id).map((plan) => productJson(plan, call)),
  };
}

export function heldJson(held: HeldSubscription, call: Call): object {
  const { nowMs, view } = call;
  // Product, subscription and order details come from the order in force now. A change that is
  // still to come appears only as changeToOrderId.
  const order = held.getOrder(nowMs);
  const { product } = order.fields;
  const subscription = orNotFound(findSubscription(`${product.plan.subscriptionId}`), 'subscription');
  const voucher = held.findPresentVoucher(nowMs);
  // startTime stays undefined until the order is delivered, and JSON drops keys that are
  // undefined, as it does with an absent voucher or next order.
  return {
    id: held.id,
    status: held.getStatus(nowMs),
    startTime: order.getState(nowMs) === 'DELIVERED' ? new Date(held.createdMs).toISOString() : undefined,
    statusEndTime: new Date(held.getStatusEndMs(nowMs)).toISOString(),
    orderId: order.id,
    order: orderJson(order, view.language, nowMs),
    changeToOrderId: held.findNextOrder(nowMs)?.id,
    product: productJson(product, call),
    subscription: subscriptionJson(subscription, call),
    revoked: held.isRevoked,
    nonRecurring: product.plan.isNonRecurring ?? false,
    trial: false,
    trialNow: false,
    voucher: voucher && voucherJson(voucher),
  };
}
