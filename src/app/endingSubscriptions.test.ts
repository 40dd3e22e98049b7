import { expect, it } from 'vitest';
import { middlewareAtOperator } from '../../operator/testing/middlewareAtOperator';
import { UserSubscriptionStatus } from '../model/commerce/subscriptionTypes';
import {
  cancelRunningSubscription,
  cancelWaitingSubscription,
  findRefund,
} from '../services/subscriptions/cancellation';
import { fetchMainSubscriptionOverview } from '../services/subscriptions/overview';

const { Active, Cancelled } = UserSubscriptionStatus;

async function lookAtSubscription() {
  return (await fetchMainSubscriptionOverview()).held ?? expect.unreachable('No subscription');
}

it('a subscription is cancelled at its end, and can still end today, also where the answers are lost', async () => {
  const { control } = await middlewareAtOperator({ paymentMethods: ['hyp'] });
  for (const endpoint of ['revokeSubscription', 'unsubscribeSubscription'] as const) {
    await control.cause({ kind: 'lost', status: 504, service: 'shop', endpoint });
  }
  const { userSubscription, canEndNow } = await lookAtSubscription();
  expect(canEndNow).toBe(false);
  await cancelRunningSubscription(userSubscription, undefined);
  const revoked = await lookAtSubscription();
  expect(revoked).toMatchObject({ isScheduledToCancel: true, canEndNow: true, nextPayment: undefined });
  await cancelRunningSubscription(revoked.userSubscription, await findRefund(revoked.userSubscription));
  expect(await lookAtSubscription()).toMatchObject({ status: Cancelled, canEndNow: false });
});

it.each([
  { isPaidMeanwhile: false, outcome: 'cancelled', status: Cancelled },
  { isPaidMeanwhile: true, outcome: 'activated', status: Active },
])('a purchase that waits for its money is $outcome', async ({ isPaidMeanwhile, outcome, status }) => {
  const { control } = await middlewareAtOperator({ paymentMethods: ['adyen'] }, 'slip');
  const { userSubscription } = await lookAtSubscription();
  if (isPaidMeanwhile) await control.moveOrders('DELIVERED', Number(userSubscription.orderId));
  expect(await cancelWaitingSubscription(userSubscription)).toBe(outcome);
  expect((await lookAtSubscription()).status).toBe(status);
  // From another device, or by a second press.
  expect(await cancelWaitingSubscription(userSubscription)).toBe(outcome);
});
