import { expect, it } from 'vitest';
import { orderOf, userSubscriptionOf } from '../../testing/commerceRecords';
import { getUserSubscriptionPaymentMethodType } from './paymentMappings';
import { PaymentMethodId, PaymentMethodType, PaymentSystem } from './paymentTypes';
import { mapUserSubscriptionStatusToSubscriptionStatus } from './subscriptionBilling';
import { SubscriptionStatus, UserSubscriptionStatus } from './subscriptionTypes';
import type { UserSubscriptionFields } from './UserSubscriptionObject';

const { Stripe, GooglePlay, Voucher, Hyp } = PaymentMethodId;
const { Suspended, Paused, Delayed } = UserSubscriptionStatus;
const QUESTIONS = ['isActive', 'isFree', 'isGift', 'isExternal', 'isReadOnly', 'canBeRenewed'] as const;

it.each<[string, Partial<UserSubscriptionFields>, string]>([
  ['paid by card', {}, 'isActive'],
  ['that starts late and was cancelled', { status: Delayed, revoked: true }, 'isActive'],
  ['that is paused', { status: Paused }, ''],
  ['that is unpaid', { status: Suspended }, 'canBeRenewed'],
  ['that costs nothing', { order: orderOf(Stripe, 0), status: Suspended }, 'isFree'],
  ['that is free in a store', { order: orderOf(GooglePlay, 0) }, 'isActive isFree'],
  ['whose price the store keeps to itself', { order: orderOf(GooglePlay, 0, '') }, 'isActive isExternal isReadOnly'],
  ['from a gift that has run out', { order: orderOf(Voucher, 0), status: Suspended }, 'isGift canBeRenewed'],
  ['paid once', { nonRecurring: true }, 'isActive isReadOnly'],
  ['paid once, in its trial', { nonRecurring: true, trialNow: true }, 'isActive'],
  ['paid once, and suspended', { nonRecurring: true, status: Suspended }, ''],
])('answers for a subscription %s', (_, fields, expected) => {
  const subscription = userSubscriptionOf(fields);
  expect(QUESTIONS.filter((question) => subscription[question]()).join(' ')).toBe(expected);
});

it('costs what its voucher leaves, also when that is nothing', () => {
  expect(userSubscriptionOf({ voucher: { code: 'ALL', discountedPrice: 0 } }).getPrice()).toBe(0);
  expect(userSubscriptionOf({ voucher: { code: 'OVER' } }).getPrice()).toBe(9.99);
});

it.each([
  [Stripe, PaymentMethodType.Maestro, PaymentMethodType.Maestro],
  [Hyp, undefined, PaymentMethodType.Card],
  [Hyp, PaymentMethodType.Checkout, undefined],
  [GooglePlay, PaymentMethodType.Card, PaymentMethodType.GoogleStore],
])('ordered with %s and billed to %s, it is paid by %s', (method, customerPaymentMethodType, expected) => {
  const billing = {
    userSubscriptionId: 'held',
    status: SubscriptionStatus.Started,
    paymentSystem: PaymentSystem.Stripe,
  };
  const paymentInfo = customerPaymentMethodType && { ...billing, customerPaymentMethodType };
  const subscription = userSubscriptionOf({ order: orderOf(method), paymentInfo });
  expect(getUserSubscriptionPaymentMethodType(subscription)).toBe(expected);
});

it('tells the purchase flow how far each status is', () => {
  const statuses = Object.values(UserSubscriptionStatus);
  const mappedTo = (target: SubscriptionStatus) =>
    statuses.filter((status) => mapUserSubscriptionStatusToSubscriptionStatus(status) === target);
  expect(mappedTo(SubscriptionStatus.Started)).toEqual(['Active', 'ActivationSoon', 'Delayed', 'GracePeriod']);
  expect(mappedTo(SubscriptionStatus.Unpaid)).toEqual(['Paused', 'Suspended']);
  expect(mappedTo(SubscriptionStatus.Cancelled)).toEqual(['Cancelled']);
});
