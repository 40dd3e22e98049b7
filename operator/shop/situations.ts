/*
 * Puts a household into one of a fixed set of subscription situations by building the
 * subscription, its order and its status as if they had come about in the past. Dates are counted
 * back from the given moment, so the outcome doesn't depend on when it is called. Most situations
 * start from `subscribe` or `renewed` and then adjust the status, the card or the way of paying.
 */
import { DAY_MS } from '../catalogue/time';
import type { Household } from '../household/Household';
import type { HeldSubscription, PaidBy } from './HeldSubscription';
import type { OrderFields, OrderState } from './Order';
import { FREE_PLAN, MIDDLE_PLAN, periodMsOf, SMALL_PLAN } from './plans';
import type { PlanProduct } from './products';
import type { Shop } from './Shop';
import { HeldStatus } from './statuses';
import type { StoredMethod } from './storedMethods';
import { FIRST_CARDS, STORING_SYSTEMS, storedCardOf } from './storedMethods';
import { DISCOUNTED_MS } from './vouchers';

/** What can have become of a customer's main subscription. */
export const SITUATIONS = [
  'active',
  'grace',
  'lapsed',
  'revoked',
  'endsTomorrow',
  'changing',
  'gift',
  'free',
  'store',
  'slip',
  'cash',
  'pix',
  'slipDue',
  'confirm',
  'onHold',
  'none',
] as const;

export type Situation = (typeof SITUATIONS)[number];

const { Active, GracePeriod, OnHold, Suspended } = HeldStatus;
const MONTH_MS = periodMsOf(MIDDLE_PLAN);

/** Takes the place of all that the household has had. Its cards go by what the bank says: yes, asks first, no money. */
export function putInSituation(household: Household, shop: Shop, situation: Situation, nowMs: number): void {
  // Empties the array in place, so whoever holds a reference to it sees the change. Stored payment
  // methods stay, and the first cards are added only where there are none.
  household.subscriptions.length = 0;
  const system = shop.mainPaymentMethod;
  if (STORING_SYSTEMS.includes(system) && household.paymentMethods.length === 0) {
    for (const card of FIRST_CARDS) household.addPaymentMethod(storedCardOf(system, card));
  }
  // The order of the cards gives them their roles. Where the main system stores none, all three
  // are undefined and `renewed` falls back to paying by checkout.
  const [goodCard, askedCard, emptyCard] = household.paymentMethods.filter(({ type }) => type === 'card');

  const subscribe = (daysAgo: number, changes: Partial<OrderFields<PlanProduct>> = {}, state?: OrderState) => {
    const { product = MIDDLE_PLAN, paymentMethodId = shop.mainPaymentMethod } = changes;
    const { amount = 0, currency = 'EUR' } = product.prices[0] ?? {};
    const createdMs = nowMs - daysAgo * DAY_MS;
    // The changes come last, so an explicit amount of 0 wins over the list price, as the gift
    // needs.
    return household.subscribe({ product, paymentMethodId, amount, currency, createdMs, ...changes }, state);
  };
  const renewed = (card: StoredMethod | undefined, daysAgo = 400): HeldSubscription => {
    const held = subscribe(daysAgo, {}, 'DELIVERED');
    const { createdMs } = held;
    // Makes the first period free; the later ones cost the full price.
    held.addVoucher({ code: 'WELCOME', discountedPrice: 0, fromMs: createdMs, untilMs: createdMs + MONTH_MS });
    held.method = card;
    held.paidBy = card ? 'card' : 'checkout';
    return held;
  };

  const paidByHand = (paidBy: PaidBy) => {
    const held = subscribe(28, { paymentMethodId: 'adyen' }, 'DELIVERED');
    held.paidBy = paidBy;
    held.setStatus(Active, held.createdMs, held.createdMs + MONTH_MS);
  };

  // Functions and not values, because each entry alters the household and just the chosen one may
  // run. The `Record` type makes the compiler ask for an entry when a situation is added.
  const begin: Readonly<Record<Situation, () => unknown>> = {
    active: () => renewed(goodCard),
    grace: () => renewed(askedCard, 392).setStatus(GracePeriod, nowMs, nowMs + 5 * DAY_MS),
    lapsed: () => renewed(emptyCard, 397).setStatus(Suspended, nowMs),
    revoked: () => renewed(goodCard).revoke(nowMs, false),
    endsTomorrow: () => renewed(goodCard, 389),
    changing() {
      const held = renewed(goodCard);
      const { paymentMethodId, currency } = held.getOrder(nowMs).fields;
      const fields = { product: SMALL_PLAN, paymentMethodId, amount: 7.99, currency, createdMs: nowMs - DAY_MS };
      // The smaller plan's order is a day old and still undelivered. It carries the subscription's
      // id and must exist before `changePlan` can take it.
      const order = household.addOrder({ ...fields, userSubscriptionId: held.id }, 'PENDING_DELIVERY');
      held.changePlan(order, nowMs, false);
    },
    gift: () =>
      subscribe(10, { paymentMethodId: 'voucher', amount: 0 }, 'DELIVERED').setStatus(
        Active,
        nowMs - 10 * DAY_MS,
        nowMs - 10 * DAY_MS + DISCOUNTED_MS,
      ),
    free: () => subscribe(10, { product: FREE_PLAN }, 'DELIVERED'),
    store: () => subscribe(100, { paymentMethodId: 'googleplay' }, 'DELIVERED'),
    slip() {
      // No state is passed, unlike for the paid ones, so the order isn't marked as delivered.
      subscribe(1, { paymentMethodId: 'adyen' }).paidBy = 'boleto_bancario';
    },
    cash() {
      subscribe(1, { paymentMethodId: 'spinpro' }).paidBy = 'oxxo';
    },
    pix: () => paidByHand('choice'),
    slipDue: () => paidByHand('boleto_bancario'),
    confirm() {
      const held = subscribe(0);
      held.paidBy = 'card';
      held.method = askedCard;
    },
    onHold: () => renewed(goodCard).setStatus(OnHold, nowMs, nowMs + 20 * DAY_MS),
    none: () => {},
  };
  begin[situation]();
}
