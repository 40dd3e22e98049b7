import { expect, it } from 'vitest';
import { DEMO_ACCOUNTS } from '../../../../operator/accounts';
import type { Situation } from '../../../../operator/shop/situations';
import { SITUATIONS } from '../../../../operator/shop/situations';
import { signedInAtOperator } from '../../../../operator/testing/adapterAtOperator';
import { getPayloadFromJWTToken } from '../../../core/jwt';
import { DAY_MS, MINUTE_MS } from '../../../core/time';
import { getSubscriptionFacts } from '../../../model/commerce/subscriptionFacts';
import { failure } from '../../../testing/failure';

async function subscribeAs(username: 'demo' | 'lapsed') {
  const now = { ms: Date.now() };
  const options = { paymentMethods: ['stripe'], clock: { nowMs: () => now.ms } } as const;
  return { now, ...(await signedInAtOperator(DEMO_ACCOUNTS[username], options)) };
}

it('each situation of a subscription is read as what it is', async () => {
  const { adapter, control, now } = await subscribeAs('demo');
  const inDays = (date?: Date) => date && Math.round((date.getTime() - now.ms) / DAY_MS);
  const read = async (situation: Situation) => {
    await control.putInSituation('demo', situation);
    const [held] = await adapter.getUserSubscriptionsWithPaymentInfo();
    if (!held) return undefined;
    const payments = await adapter.getSubscriptionPayments({ userSubscriptionId: held.id });
    const { status, nextPayment, expiryDate } = getSubscriptionFacts(held, payments);
    return [status, inDays(nextPayment?.date), inDays(expiryDate), held.paymentInfo?.requiredAction?.type];
  };
  const expected: Record<Situation, unknown[] | undefined> = {
    active: ['Active', 20, undefined, undefined],
    grace: ['GracePeriod', -2, 5, 'StripeConfirmCardPayment'],
    lapsed: ['Suspended', undefined, undefined, 'StripePaymentMethodRequired'],
    revoked: ['Active', undefined, 20, undefined],
    endsTomorrow: ['Active', 1, undefined, undefined],
    changing: ['Active', 20, undefined, undefined],
    gift: ['Active', undefined, 80, undefined],
    free: ['Active', undefined, undefined, undefined],
    store: ['Active', 20, undefined, undefined],
    slip: ['ToBePaid', undefined, undefined, undefined],
    cash: ['ToBePaid', undefined, undefined, undefined],
    pix: ['Active', 2, undefined, undefined],
    slipDue: ['Active', 2, undefined, undefined],
    confirm: ['RequiresAction', undefined, undefined, 'StripeConfirmCardPayment'],
    onHold: ['Paused', undefined, undefined, undefined],
    none: undefined,
  };
  const found: Partial<typeof expected> = {};
  for (const situation of SITUATIONS) found[situation] = await read(situation);
  expect(found).toEqual(expected);
});

it('a dearer plan costs the difference for the days that are left, and is priced for ten minutes', async () => {
  const { adapter, now } = await subscribeAs('demo');
  const [held] = await adapter.getUserSubscriptions();
  const plan = { userSubscriptionId: held?.id ?? '', productId: '203', currency: 'EUR' };
  const askPrice = () => adapter.getProration({ ...plan, amount: 17.99 });
  const { prorationAmount, prorationPreviewToken = '' } = await askPrice();
  expect(prorationAmount).toBe(3.33);
  expect(getPayloadFromJWTToken(prorationPreviewToken)).toMatchObject({
    targetBillingPeriodEnd: new Date(now.ms + 20 * DAY_MS).toISOString(),
  });
  now.ms += 10 * MINUTE_MS;
  const update = { ...plan, offeredPrice: 17.99, immediateUpgrade: true };
  await expect(adapter.updateSubscription({ ...update, prorationPreviewToken })).rejects.toMatchObject(
    failure('SubscriptionTimeout'),
  );
  const renewed = await askPrice();
  await adapter.updateSubscription({ ...update, prorationPreviewToken: renewed.prorationPreviewToken });
  await expect(
    adapter.updateSubscription({ ...update, productId: '201', offeredPrice: 7.99, prorationPreviewToken }),
  ).rejects.toMatchObject(failure('SubscriptionUpgrade'));
  await adapter.updateSubscription({ ...plan, productId: '201', offeredPrice: 7.99 });
  const [changed] = await adapter.getUserSubscriptions();
  expect(changed?.productId).toBe('203');
  expect((await adapter.getOrderById(changed?.changeToOrderId ?? '')).productId).toBe('201');
  now.ms += 20 * DAY_MS;
  expect((await adapter.getUserSubscriptions())[0]?.order.price).toBe(7.99);
});
