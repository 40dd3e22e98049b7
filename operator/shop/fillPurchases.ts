import { UserSubscriptionStatus } from '../../src/model/commerce/subscriptionTypes';
import { DAY_MS, HOUR_MS } from '../catalogue/time';
import type { Household } from '../household/Household';
import type { OrderState } from './Order';
import { ORDER_STATES } from './Order';
import type { Shop } from './Shop';
import { FIRST_CARDS, STORING_SYSTEMS, storedCardOf } from './storedMethods';

const ORDER_COUNT = 40;
const OVER_MS = 2 * 365 * DAY_MS;
const FIRST_PLAN = 202;

/** Something in each state, and two films that can still be watched. */
const RECENT: readonly { productId: number; agoMs: number; state: OrderState; paymentMethodId?: string }[] = [
  { productId: 124, agoMs: 5 * HOUR_MS, state: 'DELIVERED' },
  { productId: 102, agoMs: 2 * DAY_MS, state: 'PAYMENT_FAILED' },
  { productId: 101, agoMs: 3 * DAY_MS, state: 'PENDING_PAYMENT', paymentMethodId: 'spinpro' },
  { productId: 123, agoMs: 9 * DAY_MS, state: 'DELIVERED' },
];

/** What a customer of the demonstration has bought before it begins. */
export function fillPurchases(household: Household, shop: Shop, nowMs: number): void {
  if (!shop.isOpen || !household.account.subscription) return;
  fillSubscription(household, shop, nowMs);
  if (household.account.hasOrders) fillOrders(household, shop, nowMs);
}

function fillOrders(household: Household, shop: Shop, nowMs: number): void {
  const past = shop.getWithdrawnProducts().slice(household.orders.length + RECENT.length - ORDER_COUNT);
  const older = past.map((product, index) => ({
    productId: product.id,
    agoMs: 10 * DAY_MS + Math.round((OVER_MS * index) / past.length),
    state: ORDER_STATES[index % ORDER_STATES.length] ?? 'DELIVERED',
    paymentMethodId: shop.mainPaymentMethod,
  }));
  for (const { productId, agoMs, state, paymentMethodId = shop.mainPaymentMethod } of [...RECENT, ...older]) {
    const product = shop.findProduct(productId);
    if (!product) continue;
    household.addOrder({ product, paymentMethodId, amount: product.price.amount, createdMs: nowMs - agoMs }, state);
  }
}

function fillSubscription(household: Household, shop: Shop, nowMs: number): void {
  const system = shop.mainPaymentMethod;
  const cards = STORING_SYSTEMS.includes(system)
    ? FIRST_CARDS.map((card) => household.addPaymentMethod(storedCardOf(system, card)))
    : [];
  const subscribe = (daysAgo: number, state: OrderState, paymentMethodId = system) => {
    const product = shop.findProduct(FIRST_PLAN);
    if (!product) throw new Error('The shop has no plans');
    const order = { product, paymentMethodId, amount: product.price.amount, createdMs: nowMs - daysAgo * DAY_MS };
    household.addOrder(order, state);
    const [held] = household.subscriptions;
    if (!held) throw new Error('The plan has brought no subscription');
    return held;
  };
  switch (household.account.subscription) {
    case 'slip':
      subscribe(1, 'PENDING_PAYMENT', 'adyen').paidBy = 'boleto_bancario';
      break;
    case 'cash':
      subscribe(1, 'PENDING_PAYMENT', 'spinpro').paidBy = 'oxxo';
      break;
    default: {
      const held = subscribe(400, 'DELIVERED');
      held.paidBy = cards.length > 0 ? 'card' : 'checkout';
      const { subscription } = household.account;
      // The bank wants to be asked about the second, and the third has no money.
      held.method = cards[subscription === 'grace' ? 1 : subscription === 'lapsed' ? 2 : 0];
      const { GracePeriod, Suspended } = UserSubscriptionStatus;
      if (subscription === 'grace') held.setStatus(GracePeriod, nowMs, nowMs + 5 * DAY_MS);
      if (subscription === 'lapsed') held.setStatus(Suspended, nowMs);
    }
  }
}
