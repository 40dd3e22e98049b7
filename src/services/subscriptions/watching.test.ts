import { beforeEach, describe, expect, it, vi } from 'vitest';
import { BadStatusError } from '../../backoffice/core/http/errorFromStatus';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { DAY_MS, MINUTE_MS, SECOND_MS } from '../../core/time';
import { OrderObject } from '../../model/commerce/OrderObject';
import { OrderStatus } from '../../model/commerce/orderTypes';
import { getPaymentMethod } from '../../model/commerce/PaymentMethod';
import { PaymentStatus } from '../../model/commerce/PaymentStatus';
import { PaymentMethodId } from '../../model/commerce/paymentTypes';
import type { SubscriptionPayment } from '../../model/commerce/subscriptionPayments';
import { UserSubscriptionStatus } from '../../model/commerce/subscriptionTypes';
import type { UserSubscriptionFields } from '../../model/commerce/UserSubscriptionObject';
import { orderOf, subscriptionOf, userSubscriptionOf } from '../../testing/commerceRecords';
import { bindFakeAdapters } from '../../testing/fakeAdapters';
import { bindFakeMiddleware } from '../../testing/fakeMiddleware';
import { bindFakeModelContext } from '../../testing/fakeModelContext';
import { outcomeOf } from '../../testing/outcomeOf';
import { SubscriptionActivationCheckTimeoutError, waitForActivation } from './activationWait';
import { StatusChangeTimer } from './StatusChangeTimer';
import { findDecidingSubscription } from './statusCheck';

const { Active, GracePeriod, Suspended, Paused } = UserSubscriptionStatus;
const { Stripe, Adyen, SpinPro } = PaymentMethodId;
const START_MS = Date.parse('2030-03-01T10:00:00Z');

beforeEach(() => {
  vi.useFakeTimers({ now: START_MS });
  // Devices look at different moments, the first one at once.
  vi.spyOn(Math, 'random').mockReturnValue(0);
  bindFakeModelContext();
});

const suspended = (id: string, order = orderOf(Stripe), fields: Partial<UserSubscriptionFields> = {}) =>
  userSubscriptionOf({ id, status: Suspended, order, ...fields });
const inCash = suspended('cash', new OrderObject('1', '2', SpinPro, 'EUR', 9, new Date(0), OrderStatus.Unpaid));

it.each([
  ['active', [suspended('unpaid'), userSubscriptionOf({ id: 'active' })]],
  ['paused', [suspended('unpaid'), userSubscriptionOf({ id: 'paused', status: Paused })]],
  ['cash', [suspended('unpaid'), inCash]],
  ['payable', [suspended('foreign', orderOf(Adyen)), suspended('payable')]],
  ['foreign', [suspended('free', orderOf(Stripe, 0)), suspended('foreign', orderOf(Adyen))]],
  [undefined, [suspended('free', orderOf(Stripe, 0))]],
])('of several subscriptions, "%s" decides', (id, held) => {
  expect(findDecidingSubscription(held, [getPaymentMethod(Stripe)])?.id).toBe(id);
});

describe('a subscription that lets the account watch', () => {
  const statusEndTime = new Date(START_MS + 2 * DAY_MS).toISOString();
  const heldWith = (fields: Partial<UserSubscriptionFields> = {}) =>
    userSubscriptionOf({
      statusEndTime,
      subscription: Object.assign(subscriptionOf(), { gracePeriod: 'P7D' }),
      ...fields,
    });

  function watch(first = heldWith()) {
    let held = first;
    const askedAfterMs: number[] = [];
    const getUserSubscriptions = vi.fn(async () => {
      askedAfterMs.push(Date.now() - START_MS);
      return [held];
    });
    bindFakeAdapters({ getUserSubscriptions });
    bindFakeMiddleware({ configuration: { validateActiveSubscriptionDelay: 300 } });
    const onChanged = vi.fn(async (_status: UserSubscriptionStatus) => {});
    const timer = new StatusChangeTimer(first, onChanged);
    const become = (fields: Partial<UserSubscriptionFields>) => {
      held = heldWith(fields);
    };
    return { timer, askedAfterMs, getUserSubscriptions, onChanged, become };
  }

  it('is looked at again at its end, then at that of its grace, and regularly from then on', async () => {
    const { askedAfterMs } = watch();
    await vi.advanceTimersByTimeAsync(9 * DAY_MS + 6 * MINUTE_MS);
    expect(askedAfterMs).toEqual([2 * DAY_MS, 9 * DAY_MS, 9 * DAY_MS + 5 * MINUTE_MS]);
  });

  it('is left alone until its next end once it has been renewed', async () => {
    const { askedAfterMs, become, onChanged } = watch();
    become({ statusEndTime: new Date(START_MS + 30 * DAY_MS).toISOString() });
    await vi.advanceTimersByTimeAsync(29 * DAY_MS);
    expect([askedAfterMs, onChanged.mock.calls]).toEqual([[2 * DAY_MS], []]);
  });

  it('tells of its end, and once more where nobody could act on that', async () => {
    const { timer, become, onChanged, getUserSubscriptions } = watch(heldWith({ status: GracePeriod }));
    getUserSubscriptions.mockRejectedValueOnce(new MWError(MWErrorType.HttpTimeout));
    onChanged.mockRejectedValueOnce(new MWError(MWErrorType.HttpTimeout));
    become({ status: Suspended });
    await vi.advanceTimersByTimeAsync(2 * DAY_MS + 11 * MINUTE_MS);
    expect(onChanged.mock.calls).toEqual([[Suspended], [Suspended]]);
    timer.dispose();
    expect(vi.getTimerCount()).toBe(0);
  });
});

describe('the wait for a new subscription', () => {
  const { Pending, PendingAuthorization, InProgress, Success } = PaymentStatus;

  function buy(
    payments: (PaymentStatus | MWError | undefined)[],
    statuses: UserSubscriptionStatus[],
    { isPaidAtProvider = false, orderStatus = OrderStatus.Unpaid } = {},
  ) {
    const next = <Item>(items: Item[]) => (items.length > 1 ? items.shift() : items[0]) as Item;
    const paymentOf = (status: PaymentStatus) =>
      ({
        id: '1',
        status,
        periodStart: new Date(START_MS),
        periodEnd: new Date(START_MS + DAY_MS),
      }) as SubscriptionPayment;
    const order = new OrderObject('1', '2', Stripe, 'EUR', 9, new Date(0), orderStatus);
    const onTakenBack = vi.fn();
    bindFakeAdapters({
      getSubscriptionPayments: async () => {
        const status = next(payments);
        if (status instanceof MWError) throw status;
        return status ? [paymentOf(status)] : [];
      },
      getUserSubscriptionsWithPaymentInfo: async () => [userSubscriptionOf({ status: next(statuses), order })],
      cancelOrder: async () => {},
      async revokeSubscription({ userSubscription }) {
        onTakenBack();
        return userSubscription;
      },
    });
    bindFakeMiddleware({ subscriptions: { noteCancelledMainSubscription: () => {} } });
    const started = waitForActivation('held', isPaidAtProvider).then(({ userSubscription }) => userSubscription);
    const outcome = outcomeOf(started);
    return { outcome, onTakenBack, waitedS: async () => outcome.then(() => (Date.now() - START_MS) / SECOND_MS) };
  }

  it('ends when it is paid and active', async () => {
    const { outcome, waitedS } = buy(
      [InProgress, PendingAuthorization, Success],
      [Suspended, Suspended, Suspended, Active],
    );
    expect([await outcome, await waitedS()]).toMatchObject([{ status: Active }, 30]);
  });

  it('goes on after an answer that says nothing of the money', async () => {
    const { outcome, waitedS } = buy([new BadStatusError(500), Success], [Active]);
    expect([await outcome, await waitedS()]).toMatchObject([{ status: Active }, 10]);
  });

  it('takes no bill, or an open one, for a refusal after a payment on a page of the provider', async () => {
    const afterRefusal = { isPaidAtProvider: true, orderStatus: OrderStatus.PaymentFailed };
    const { outcome, waitedS } = buy([undefined, Pending, Success], [Suspended, Suspended, Active], afterRefusal);
    expect([await outcome, await waitedS()]).toMatchObject([{ status: Active }, 20]);
  });

  it.each([
    ['its money', [InProgress], [Suspended], 40],
    ['its bill', [undefined], [Suspended], 40],
    ['its open bill', [Pending], [Suspended], 40],
    ['the back office', [Success], [Suspended], 130],
  ])('is given up after a while, and nothing is cancelled, where %s takes long', async (_, payments, statuses, s) => {
    const { outcome, onTakenBack, waitedS } = buy(payments, statuses);
    expect(await outcome).toBeInstanceOf(SubscriptionActivationCheckTimeoutError);
    expect([await waitedS(), onTakenBack.mock.calls]).toEqual([s, []]);
  });

  it.each([
    ['bill', PaymentStatus.Error, OrderStatus.Unpaid],
    ['order', Pending, OrderStatus.PaymentFailed],
  ])('ends at once, and is taken back, where the %s tells of a refusal', async (_, payment, orderStatus) => {
    const { outcome, onTakenBack, waitedS } = buy([payment], [Suspended], { orderStatus });
    expect([await outcome, await waitedS()]).toMatchObject([{ type: MWErrorType.PaymentError }, 0]);
    expect(onTakenBack).toHaveBeenCalledOnce();
  });
});
