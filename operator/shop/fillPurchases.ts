import { DAY_MS, HOUR_MS } from '../catalogue/time';
import type { Household } from '../household/Household';
import type { OrderState } from './Order';
import { ORDER_STATES } from './Order';
import type { Shop } from './Shop';
import { putInSituation } from './situations';

const ORDER_COUNT = 40;
const OVER_MS = 2 * 365 * DAY_MS;

/** Something in each state, and two films that can still be watched. */
const RECENT: readonly { productId: number; agoMs: number; state: OrderState; paymentMethodId?: string }[] = [
  { productId: 124, agoMs: 5 * HOUR_MS, state: 'DELIVERED' },
  { productId: 102, agoMs: 2 * DAY_MS, state: 'PAYMENT_FAILED' },
  { productId: 101, agoMs: 3 * DAY_MS, state: 'PENDING_PAYMENT', paymentMethodId: 'spinpro' },
  { productId: 123, agoMs: 9 * DAY_MS, state: 'DELIVERED' },
];

/** What a customer of the demonstration has bought before it begins. */
export function fillPurchases(household: Household, shop: Shop, nowMs: number): void {
  const { subscription, hasOrders } = household.account;
  if (!shop.isOpen || !subscription) return;
  putInSituation(household, shop, subscription, nowMs);
  if (hasOrders) fillOrders(household, shop, nowMs);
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
    const [price] = product?.prices ?? [];
    if (!product || !price) continue;
    const { amount, currency } = price;
    household.addOrder({ product, paymentMethodId, amount, currency, createdMs: nowMs - agoMs }, state);
  }
}
