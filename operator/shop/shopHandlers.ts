/*
 * Answers the shop's requests: what is for sale, what the customer has ordered or owns, and how an
 * order is placed, confirmed or cancelled. Each handler gets a call that carries the household,
 * the shop and the moment of the request, and states and rights are worked out for that moment.
 * Orders are kept on the household, which the handlers change directly. Plans part from single
 * products inside `createOrder`, since a subscription has its own rule for what the customer may
 * not buy twice.
 */
import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import { Vrx8ErrorCode } from '../../src/backoffice/json/protocol/errorCodes';
import type { BackOfficeHandlers, Call } from '../backOffice/call';
import { refuseIfAway, requireAsset } from '../backOffice/call';
import { pageOf } from '../backOffice/listing';
import type { Household } from '../household/Household';
import { orNotFound, Refusal } from '../server/jsonReply';
import { jsonBodyOf, listParameter, optionalText, requireText } from '../server/request';
import type { Order, OrderFields } from './Order';
import { orderJson, productJson } from './orderJson';
import type { PlanProduct, Product } from './products';
import { findPrice, isPlan } from './products';

export const shopHandlers = {
  getProductsWithOffersById(call, { assetId }) {
    requireAsset(call, assetId);
    // Each price becomes an item of its own, so a product with two prices appears twice. A price
    // tied to no payment method has empty dimensions.
    return call.shop.getOffers(assetId).flatMap(({ id, prices }) =>
      prices.map(({ amount, currency, paymentMethodId }) => ({
        productId: id,
        amount,
        currency,
        dimensions: paymentMethodId ? [{ name: 'paymentMethod', term: paymentMethodId }] : [],
      })),
    );
  },

  // Unknown ids drop out of the list without an error, while `getProductById` refuses them.
  getProducts: (call) =>
    listParameter(call.request.query, 'ids')
      .flatMap((id) => call.shop.findProduct(Number(id)) ?? [])
      .map((product) => productJson(product, call)),

  getProductById: (call, { productId }) => productJson(requireProduct(call, productId), call),

  getOrders({ request: { query }, household, view, nowMs }) {
    const asked = optionalText(query.get('orderStatus'));
    // The state depends on the time, so it is computed for each order and not read from a stored
    // field.
    const orders = household.orders.filter((order) => !asked || order.getState(nowMs) === asked);
    const inOrder = orders.toSorted((a, b) => a.fields.createdMs - b.fields.createdMs);
    // Oldest first unless the sort ends in `,desc`. Reversing in place does no harm to the
    // household, because `toSorted` has made a copy.
    const sorted = query.get('sort')?.endsWith(',desc') ? inOrder.reverse() : inOrder;
    return pageOf(sorted, query, (order) => orderJson(order, view.language, nowMs));
  },

  /** An item for each title, also of a product that has several. */
  getOwned({ request: { query }, household, shop, nowMs }) {
    const asked = query.get('assetAccessType');
    const items = shop.getRights(household, nowMs).flatMap(({ product, fromMs, untilMs }) =>
      product.assetIds.map((assetUid) => ({
        assetUid,
        assetAccessType: product.rentalMs ? 'rented' : 'bought',
        availableFrom: new Date(fromMs).toISOString(),
        availableTo: Number.isFinite(untilMs) ? new Date(untilMs).toISOString() : undefined,
      })),
    );
    const wanted = items.filter(({ assetAccessType }) => !asked || assetAccessType === asked);
    return pageOf(wanted, query, (item) => item);
  },

  createOrder(call) {
    const { request, household, shop, nowMs, view } = call;
    const { productId, offeredPrice, currency, paymentMethodId } = jsonBodyOf(request);
    refuseIfAway(call);
    const product = requireProduct(call, productId);
    // The client names the price it has seen, and it has to match one the product really has. The
    // order then takes amount and currency from that price.
    const price = findPrice(product, offeredPrice, currency);
    if (!price || product.isWithdrawn) throw new Refusal(HttpStatus.Conflict, 'It is not for sale at this price');
    const method = shop.paymentMethods.find((offered) => offered === requireText(paymentMethodId, 'paymentMethodId'));
    // A price bound to one method refuses the others; a price without one accepts whatever the
    // shop offers.
    if (!method || (price.paymentMethodId && price.paymentMethodId !== method)) {
      throw new Refusal(HttpStatus.BadRequest, 'It can’t be paid in this way');
    }
    const fields = { paymentMethodId: method, amount: price.amount, currency: price.currency, createdMs: nowMs };
    if (isPlan(product)) return orderJson(subscribe(household, { ...fields, product }), view.language, nowMs);
    // Just the rights that hold now count, so a title whose rental has ended can be rented again.
    if (shop.getRights(household, nowMs).some((right) => right.product === product)) {
      throw new Refusal(HttpStatus.Conflict, 'The customer has it already');
    }
    const order = household.addOrder({ ...fields, product });
    // No payment will follow for something free, so it is delivered at once.
    if (price.amount === 0) order.deliverUnpaid(nowMs);
    return orderJson(order, view.language, nowMs);
  },

  getOrderById: (call, { orderId }) => orderJson(requireOrder(call, orderId), call.view.language, call.nowMs),

  /** Asked for once the provider has the money. */
  startPaymentProcess(call, { orderId }) {
    const order = requireOrder(call, orderId);
    // The latest payment decides, so an earlier failed attempt doesn't matter. An order without
    // any payment is refused too.
    if (order.getState(call.nowMs) === 'CANCELED' || !order.payments.at(-1)?.charge.settlement) {
      throw new Refusal(HttpStatus.BadRequest, 'The order is not paid');
    }
    // Telling the shop again after delivery does nothing and is no error.
    if (order.getState(call.nowMs) !== 'DELIVERED') order.settle(call.nowMs, true);
  },

  cancelOrder(call, { orderId }) {
    const order = requireOrder(call, orderId);
    if (!order.isPayable(call.nowMs)) throw new Refusal(HttpStatus.BadRequest, 'It is too late to cancel the order');
    order.cancel(call.nowMs);
  },
} satisfies Partial<BackOfficeHandlers>;

/** Another customer's order is as good as none. */
export function requireOrder({ household }: Call, orderId: unknown): Order {
  // Ids are compared as text, so 12 from a body and "12" from a path find the same order.
  return orNotFound(
    household.orders.find(({ id }) => `${id}` === `${orderId}`),
    'order',
  );
}

function requireProduct({ shop }: Call, productId: unknown): Product {
  return orNotFound(shop.findProduct(Number(productId)), 'product');
}

/** One plan of a subscription at a time. One that costs nothing makes way, and begins by itself. */
function subscribe(household: Household, fields: OrderFields<PlanProduct>): Order {
  const { product, amount, createdMs: nowMs } = fields;
  // Looked up before the new subscription is added, so that it can't find the new one and make it
  // give way to itself.
  const present = household.subscriptions.find(
    (held) => held.isRunning(nowMs) && held.getPlan(nowMs).plan.subscriptionId === product.plan.subscriptionId,
  );
  // The same plan is refused even if it is free, another plan only if the present one costs
  // something. From a plan at 0 one can order one at 4.99; from one at 12.99 one can't.
  if (present && (present.getPlan(nowMs) === product || present.getOrder(nowMs).fields.amount > 0)) {
    const reason = Vrx8ErrorCode.OrderForAlreadyPurchasedSubscription;
    throw new Refusal(HttpStatus.BadRequest, 'The customer has the subscription', reason, { statusCode: undefined });
  }
  const order = household.subscribe(fields).getOrder(nowMs);
  present?.makeWayFor(order);
  if (amount === 0) order.moveTo('DELIVERED', nowMs);
  return order;
}
