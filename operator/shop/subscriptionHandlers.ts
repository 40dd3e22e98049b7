import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import type { BackOfficeHandlers, Call } from '../backOffice/call';
import { DAY_MS } from '../catalogue/time';
import { orNotFound, Refusal } from '../server/jsonReply';
import { jsonBodyOf } from '../server/request';
import type { HeldSubscription } from './HeldSubscription';
import { orderJson, productJson } from './orderJson';
import type { PlanProduct, Subscription } from './plans';
import { findSubscription, PLANS, SUBSCRIPTIONS } from './plans';

/** By application stores, of which this operator knows none. */
const NOT_LINKED = () => {
  throw new Refusal(HttpStatus.NotFound, 'No such purchase');
};

export const subscriptionHandlers = {
  getSubscriptions: (call) => SUBSCRIPTIONS.map((subscription) => subscriptionJson(subscription, call)),

  getSubscriptionById: (call, { subscriptionId }) =>
    subscriptionJson(orNotFound(findSubscription(subscriptionId), 'subscription'), call),

  getUserSubscriptions: (call) => call.household.subscriptions.map((held) => heldJson(held, call)),

  getUserSubscriptionsBySubscriptionId(call, { subscriptionId }) {
    const subscription = orNotFound(findSubscription(subscriptionId), 'subscription');
    return call.household.subscriptions
      .filter((held) => held.getPlan(call.nowMs).plan.subscriptionId === subscription.id)
      .map((held) => heldJson(held, call));
  },

  updateSubscription(call) {
    const { userSubscriptionId, productId, immediateUpgrade } = jsonBodyOf(call.request);
    const held = requireHeld(call, userSubscriptionId);
    held.changePlan(requirePlan(productId), call.nowMs, immediateUpgrade === true);
  },

  revokeSubscription(call) {
    const { userSubscriptionId, forceImmediate } = jsonBodyOf(call.request);
    requireHeld(call, userSubscriptionId).revoke(call.nowMs, forceImmediate === true);
  },

  unrevokeSubscription: (call) => requireHeld(call, jsonBodyOf(call.request).userSubscriptionId).restore(),

  unsubscribeSubscription(call) {
    const { userSubscriptionId } = readToken(jsonBodyOf(call.request).unsubscribePreviewToken);
    requireHeld(call, userSubscriptionId).revoke(call.nowMs, true);
  },

  /** Half of a period's price is due, or given back. Only a dearer plan can begin at once. */
  getProration(call) {
    const { userSubscriptionId, productId } = jsonBodyOf(call.request);
    const [present, next] = [requireHeld(call, userSubscriptionId).getPlan(call.nowMs), requirePlan(productId)];
    const prorationAmount = Math.round((next.price.amount - present.price.amount) * 50) / 100;
    if (prorationAmount <= 0) return { prorationAmount: 0 };
    return { prorationAmount, prorationPreviewToken: tokenOf({ userSubscriptionId, productId, prorationAmount }) };
  },

  getUnsubscribePreview(call) {
    const { userSubscriptionId } = jsonBodyOf(call.request);
    const held = requireHeld(call, userSubscriptionId);
    const { startMs, endMs } = held.getPeriod(call.nowMs);
    const { id, price } = held.getPlan(call.nowMs);
    const preview = {
      userSubscriptionId,
      productId: id,
      paymentSystem: held.order.fields.paymentMethodId,
      amountToRefund: Math.round(((price.amount * (endMs - call.nowMs)) / (endMs - startMs)) * 100) / 100,
      currency: price.currency,
      billingPeriodStart: new Date(startMs).toISOString(),
      billingPeriodEnd: new Date(endMs).toISOString(),
      expiryDate: new Date(call.nowMs + DAY_MS).toISOString(),
    };
    return { unsubscribePreviewToken: tokenOf(preview) };
  },

  linkAmazonSubscription: NOT_LINKED,
  linkAppleStoreSubscription: NOT_LINKED,
  linkGooglePlaySubscription: NOT_LINKED,
} satisfies Partial<BackOfficeHandlers>;

/** Another customer's subscription is as good as none. */
export function requireHeld({ household }: Call, id: unknown): HeldSubscription {
  return orNotFound(
    household.subscriptions.find((held) => held.id === `${id}`),
    'subscription of this customer',
  );
}

function requirePlan(id: unknown): PlanProduct {
  return orNotFound(
    PLANS.find((plan) => `${plan.id}` === `${id}`),
    'plan',
  );
}

function subscriptionJson(subscription: Subscription, { view: { language } }: Call): object {
  const { id, name, description, isMain = false, gracePeriod, suspensionPeriod } = subscription;
  return {
    id,
    name: name[language],
    description: description[language],
    mainSubscription: isMain,
    gracePeriod,
    suspensionPeriod,
    products: PLANS.filter(({ plan }) => plan.subscriptionId === id).map((plan) => productJson(plan, language)),
  };
}

function heldJson(held: HeldSubscription, call: Call): object {
  const { nowMs, view } = call;
  const product = held.getPlan(nowMs);
  const subscription = orNotFound(findSubscription(`${product.plan.subscriptionId}`), 'subscription');
  return {
    id: held.id,
    status: held.getStatus(nowMs),
    startTime: new Date(held.order.fields.createdMs).toISOString(),
    statusEndTime: new Date(held.getStatusEndMs(nowMs)).toISOString(),
    orderId: held.order.id,
    order: orderJson(held.order, view.language, nowMs),
    product: productJson(product, view.language),
    subscription: subscriptionJson(subscription, call),
    revoked: held.isRevoked,
    nonRecurring: product.plan.isNonRecurring ?? false,
    trial: false,
    trialNow: false,
    voucher: held.voucher,
  };
}

/** Clients read what such a token says, and verify no signature. */
function tokenOf(payload: object): string {
  const encode = (json: object) => Buffer.from(JSON.stringify(json)).toString('base64url');
  return `${encode({ alg: 'none' })}.${encode(payload)}.`;
}

function readToken(token: unknown): Readonly<Record<string, unknown>> {
  const payload = `${token}`.split('.')[1] ?? '';
  try {
    return JSON.parse(Buffer.from(payload, 'base64url').toString());
  } catch {
    throw new Refusal(HttpStatus.BadRequest, 'No such token');
  }
}
