import type { Household } from '../backOffice/Household';
import { DAY_MS, HOUR_MS } from '../catalogue/time';
import type { OrderState } from './Order';
import { ORDER_STATES } from './Order';
import type { Shop } from './Shop';

const PAST_ORDER_COUNT = 40;
const OVER_MS = 2 * 365 * DAY_MS;

/** What this customer remembers: something in each state, and two films that can still be watched. */
const RECENT: readonly { productId: number; agoMs: number; state: OrderState; paymentMethodId?: string }[] = [
  { productId: 124, agoMs: 5 * HOUR_MS, state: 'DELIVERED' },
  { productId: 102, agoMs: 2 * DAY_MS, state: 'PAYMENT_FAILED' },
  { productId: 101, agoMs: 3 * DAY_MS, state: 'PENDING_PAYMENT', paymentMethodId: 'spinpro' },
  { productId: 123, agoMs: 9 * DAY_MS, state: 'DELIVERED' },
];

export function fillOrders(household: Household, shop: Shop, nowMs: number): void {
  const past = shop.getWithdrawnProducts().slice(RECENT.length - PAST_ORDER_COUNT);
  const older = past.map((product, index) => ({
    productId: product.id,
    agoMs: 10 * DAY_MS + Math.round((OVER_MS * index) / past.length),
    state: ORDER_STATES[index % ORDER_STATES.length] ?? 'DELIVERED',
    paymentMethodId: shop.mainPaymentMethod,
  }));
  for (const { productId, agoMs, state, paymentMethodId = shop.mainPaymentMethod } of [...RECENT, ...older].reverse()) {
    const product = shop.findProduct(productId);
    if (!product) continue;
    household.addOrder({ product, paymentMethodId, amount: product.price.amount, createdMs: nowMs - agoMs }, state);
  }
}
