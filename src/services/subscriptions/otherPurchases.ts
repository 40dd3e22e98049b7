import { boProxy } from '../../backoffice/core/boProxy';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { findPendingSubscriptionPayments } from '../../model/commerce/billingPayments';
import type { OrderObject } from '../../model/commerce/OrderObject';
import { OrderStatus } from '../../model/commerce/orderTypes';
import type { ProductObject } from '../../model/commerce/ProductObject';
import type { UserSubscriptionObject } from '../../model/commerce/UserSubscriptionObject';
import { isTaken } from '../../model/commerce/userSubscriptionState';
import { cancelUnpaidSubscription } from './purchases';

// The same subscription may be bought in another tab or on another device, and is to be paid for once.

/** What the account has of the plan's subscription, or is paying for. */
export async function findTaken(plan: ProductObject): Promise<UserSubscriptionObject | undefined> {
  return (await fetchHeld(plan)).taken;
}

export async function refuseIfTaken(plan: ProductObject): Promise<void> {
  refuse(await findTaken(plan));
}

/**
 * Right before money moves, for `order` or, without it, for what needs none. What was ordered earlier and left unpaid may
 * still be paid where it is open, so it is taken back. Rejects where that's too late.
 */
export async function takeBackEarlier(plan: ProductObject, order?: OrderObject): Promise<void> {
  const { taken, unpaid } = await fetchHeld(plan);
  refuse(taken);
  // Two devices that order at the same moment read the same list, so one of them alone gives way.
  const end = order ? unpaid.findIndex(({ id }) => id === order.userSubscriptionId) : unpaid.length;
  if (end < 0) throw new MWError(MWErrorType.OrderInvalidState, `Order ${order?.id} was taken back elsewhere`);
  for (const earlier of unpaid.slice(0, end)) await cancelUnpaidSubscription(earlier);
}

/** What costs nothing makes way by itself. */
async function fetchHeld({ parent }: ProductObject) {
  const [all, payments] = await Promise.all([
    boProxy.bo.getUserSubscriptionsWithPaymentInfo(),
    boProxy.bo.getSubscriptionPayments({}),
  ]);
  const held = all.filter((one) => one.subscription.id === parent?.id && !one.isFree());
  const billsOf = ({ id }: UserSubscriptionObject) => payments.filter((bill) => bill.userSubscription.id === id);
  return {
    taken: held.find((one) => isTaken(one, findPendingSubscriptionPayments(billsOf(one)))),
    unpaid: held.filter((one) => one.isSuspended() && one.order.orderStatus === OrderStatus.Unpaid),
  };
}

function refuse(taken: UserSubscriptionObject | undefined): void {
  if (!taken) return;
  throw new MWError(MWErrorType.SubscriptionAlreadyPurchased, `User subscription ${taken.id} runs or is being paid`);
}
