import { beforeEach, expect, it } from 'vitest';
import { orderOf, userSubscriptionOf } from '../../testing/commerceRecords';
import { bindFakeModelContext } from '../../testing/fakeModelContext';
import { PaymentStatus } from './PaymentStatus';
import { PaymentMethodId, PaymentMethodType, PaymentSystem } from './paymentTypes';
import type { SubscriptionFacts } from './subscriptionFacts';
import { findMostRelevantUserSubscription, getSubscriptionFacts } from './subscriptionFacts';
import type { SubscriptionPayment, UserSubscriptionPaymentInfo } from './subscriptionPayments';
import { SubscriptionStatus, UserSubscriptionStatus } from './subscriptionTypes';
import type { UserSubscriptionFields } from './UserSubscriptionObject';
import { UserSubscriptionInternalStatus } from './userSubscriptionState';

const { Active, Cancelled, GracePeriod, Paused, Suspended } = UserSubscriptionStatus;
const { ToBePaid } = UserSubscriptionInternalStatus;

const JANUARY = new Date('2030-01-01T00:00:00Z');
const FEBRUARY = new Date('2030-02-01T00:00:00Z');
const MARCH = new Date('2030-03-01T00:00:00Z');

beforeEach(() => bindFakeModelContext({ nowMs: () => JANUARY.getTime() + 1 }));

const billOf = (fields: Partial<SubscriptionPayment> = {}) =>
  ({
    status: PaymentStatus.Success,
    amount: 9.99,
    currency: 'EUR',
    periodStart: JANUARY,
    periodEnd: FEBRUARY,
    ...fields,
  }) as SubscriptionPayment;

const paymentInfo: UserSubscriptionPaymentInfo = {
  userSubscriptionId: 'held',
  status: SubscriptionStatus.Started,
  paymentSystem: PaymentSystem.Stripe,
  customerPaymentMethodType: PaymentMethodType.Card,
  customerPaymentMethodId: 1,
  paidUntil: FEBRUARY,
};

const next = billOf({ status: PaymentStatus.Pending, periodStart: FEBRUARY, periodEnd: MARCH });
const full = { amount: 9.99, currency: 'EUR' };
const less = { amount: 7.99, currency: 'EUR' };
const voucher = { code: 'LESS', discountedPrice: 7.99 };
const untilFebruary = { ...voucher, discountedUntil: FEBRUARY.toISOString() };
const lessUntilFebruary = { discountedPrice: 7.99, discountedUntil: FEBRUARY };

it.each<[string, Partial<UserSubscriptionFields>, SubscriptionPayment[], Partial<SubscriptionFacts>]>([
  ['one that runs', {}, [billOf(), next], { expiryDate: undefined, nextPayment: { date: FEBRUARY, amount: full } }],
  ['one without a next bill', {}, [billOf()], { nextPayment: { date: FEBRUARY, amount: full } }],
  [
    'one whose upgrade isn’t paid',
    {},
    [billOf(), billOf({ status: PaymentStatus.Pending, immediateUpgrade: true, amount: 3 })],
    { nextPayment: { date: FEBRUARY, amount: full } },
  ],
  [
    'one that was cancelled and still runs',
    { revoked: true },
    [billOf(), next],
    { isScheduledToCancel: true, expiryDate: FEBRUARY, nextPayment: undefined },
  ],
  ['one that is paid once', { nonRecurring: true }, [billOf()], { expiryDate: FEBRUARY, nextPayment: undefined }],
  ['one that ran out', { status: Suspended }, [], { startDate: undefined, expiryDate: undefined }],
  ['one that was never paid', { status: Suspended, paymentInfo: undefined }, [], { status: ToBePaid }],
  ['one whose renewal failed', { status: GracePeriod }, [], { expiryDate: FEBRUARY }],
  [
    'one that ended',
    { status: Cancelled, statusEndTime: MARCH.toISOString() },
    [],
    { price: undefined, expiryDate: MARCH },
  ],
  [
    'a gift',
    { order: orderOf(PaymentMethodId.Voucher, 0), statusEndTime: MARCH.toISOString() },
    [],
    { price: undefined, expiryDate: MARCH, nextPayment: undefined },
  ],
  [
    'a discount that begins with the next bill',
    { voucher },
    [billOf()],
    {
      price: { ...full, billingPeriod: 'P1M', discount: { discountedPrice: 7.99, discountedFrom: FEBRUARY } },
      nextPayment: { date: FEBRUARY, amount: less },
    },
  ],
  [
    'a discount that is used up',
    { voucher: untilFebruary },
    [billOf({ discountedAmount: 7.99 })],
    {
      price: { ...full, billingPeriod: 'P1M', discount: { ...lessUntilFebruary, laterPrice: 9.99 } },
      lastPayment: { date: JANUARY, amount: less },
      nextPayment: { date: FEBRUARY, amount: full },
    },
  ],
  [
    'a discount with which the plan ends',
    { voucher: untilFebruary, revoked: true },
    [billOf({ discountedAmount: 7.99 })],
    { price: { ...full, billingPeriod: 'P1M', discount: { ...lessUntilFebruary, laterPrice: undefined } } },
  ],
  [
    'a discount that would begin after the end of the plan',
    { voucher, revoked: true },
    [billOf()],
    { price: expect.not.objectContaining({ discount: expect.anything() }) },
  ],
  [
    'a discount that was over before the last bill',
    { voucher: untilFebruary },
    [billOf()],
    {
      price: expect.not.objectContaining({ discount: expect.anything() }),
      nextPayment: { date: FEBRUARY, amount: full },
    },
  ],
  [
    'a store’s',
    { order: orderOf(PaymentMethodId.GooglePlay), statusEndTime: MARCH.toISOString() },
    [],
    { nextPayment: { date: MARCH } },
  ],
])('tells of %s', (_, fields, payments, facts) => {
  expect(getSubscriptionFacts(userSubscriptionOf({ paymentInfo, ...fields }), payments)).toMatchObject(facts);
});

it('tells neither price of a discount that begins with another plan', () => {
  const held = userSubscriptionOf({ paymentInfo, voucher });
  const { price, nextPayment } = getSubscriptionFacts(held, [billOf()], orderOf(PaymentMethodId.Stripe, 17.99));
  expect(price).toEqual({ ...full, billingPeriod: 'P1M' });
  expect(nextPayment).toEqual({ date: FEBRUARY });
});

it.each([
  ['the one that runs', [Suspended, Paused, Active], 2],
  ['the latest that can be made good', [Suspended, Suspended, Cancelled], 1],
  ['one that ended', [Cancelled], 0],
])('of several, %s is told of', (_, statuses, index) => {
  const all = statuses.map((status) => userSubscriptionOf({ status }));
  expect(findMostRelevantUserSubscription(all)).toBe(all[index]);
});

it('one that was paid once and is over is not told of', () => {
  expect(
    findMostRelevantUserSubscription([userSubscriptionOf({ status: Cancelled, nonRecurring: true })]),
  ).toBeUndefined();
});
