import { expect, it } from 'vitest';
import { offerOf, payingWith, planOf } from '../../testing/commerceRecords';
import { getSupportedSubscriptionPlanOffers } from './payableOffers';
import { PaymentMethodId } from './paymentTypes';
import { getSupportedSubscriptionPlans, getUserSubscriptionOffer } from './planOffers';

const { Stripe, Adyen, SpinPro, GooglePlay } = PaymentMethodId;
const pricesOf = (offers: readonly { price: number }[]) => offers.map((offer) => offer.price);

it.each([
  [undefined, [0]],
  ['store.basic', [4.99, 0]],
])('a store that knows the plan as %s sells it at %j', (externalId, prices) => {
  const plan = planOf('basic', [offerOf(4.99), offerOf(0)], { externalId });
  expect(pricesOf(getSupportedSubscriptionPlanOffers(plan, payingWith(GooglePlay).paymentMethods))).toEqual(prices);
});

it.each([
  [
    'primary methods first, then by price',
    [offerOf(1, 'EUR', SpinPro), offerOf(9, 'EUR', Stripe), offerOf(4)],
    [4, 9, 1],
  ],
  ['different currencies as they came', [offerOf(9), offerOf(5, 'USD')], [9, 5]],
  ['by price also across another currency', [offerOf(9), offerOf(5, 'USD'), offerOf(4)], [4, 9, 5]],
])('orders the offers of a plan: %s', (_, offers, prices) => {
  const plans = getSupportedSubscriptionPlans([planOf('basic', offers)], payingWith(Stripe, SpinPro).paymentMethods);
  expect(plans.map((plan) => pricesOf(plan.offers))).toEqual([prices]);
});

it('leaves out the plans that cannot be paid, and does not change them', () => {
  const [mixed, foreign] = [
    planOf('a', [offerOf(1, 'EUR', Adyen), offerOf(2)]),
    planOf('b', [offerOf(3, 'EUR', Adyen)]),
  ];
  expect(getSupportedSubscriptionPlans([mixed, foreign], [])).toEqual([]);
  expect(getSupportedSubscriptionPlans([mixed, foreign], payingWith(Stripe).paymentMethods)).toEqual([mixed]);
  expect([pricesOf(mixed.offers), pricesOf(foreign.offers)]).toEqual([[2], [3]]);
});

it.each([
  [undefined, 9.99],
  ['USD', 0],
])('the offer of a plan in %s costs %s', (currency, price) => {
  const plan = planOf('basic', [offerOf(9.99), offerOf(0), offerOf(8.99, 'USD')]);
  expect(getUserSubscriptionOffer(plan, currency)?.price).toBe(price);
});
