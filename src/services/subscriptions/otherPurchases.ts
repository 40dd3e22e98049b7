import { boProxy } from '../../backoffice/core/boProxy';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { Log } from '../../core/log';
import { readUntil } from '../../core/readUntil';
import { findPendingSubscriptionPayments } from '../../model/commerce/billingPayments';
import type { OrderObject } from '../../model/commerce/OrderObject';
import { compareByAge } from '../../model/commerce/OrderObject';
import { OrderStatus } from '../../model/commerce/orderTypes';
import type { ProductObject } from '../../model/commerce/ProductObject';
import { findStage, isOpenStage } from '../../model/commerce/purchaseStage';
import { findMostRelevantUserSubscription } from '../../model/commerce/subscriptionFacts';
import type { UserSubscriptionObject } from '../../model/commerce/UserSubscriptionObject';
import { isTaken } from './permissions';
import { cancelUnpaidSubscription } from './purchases';

// The same subscription may be bought in another tab or on another device, and is to be paid for once.

/** What the account has of a subscription, or is paying for. */
export async function findTaken(subscriptionId: string | undefined): Promise<UserSubscriptionObject | undefined> {
  return (await fetchHeld(subscriptionId)).taken;
}

export async function refuseIfTaken({ parent }: ProductObject): Promise<void> {
  refuse(await findTaken(parent?.id));
}

/**
 * Right before money moves, for `order` or, without it, for what needs none. What was ordered earlier and left unpaid may
 * still be paid where it is open, so it is taken back. Rejects where that's too late.
 */
export async function takeBackEarlier({ parent }: ProductObject, order?: OrderObject): Promise<void> {
  const { own, taken, unpaid } = await fetchHeld(parent?.id, order);
  refuse(own?.isActive() ? own : taken);
  // Its order is cancelled first.
  if (own?.isCancelled() || own?.order.orderStatus === OrderStatus.Canceled) {
    throw new MWError(MWErrorType.OrderInvalidState, `${own.id} was taken back elsewhere`);
  }
  // Of two devices that order at the same moment, one alone gives way.
  const ordered = own?.order ?? order;
  const earlier = unpaid.filter((other) => !ordered || compareByAge(other.order, ordered) < 0);
  for (const other of earlier) {
    await cancelUnpaidSubscription(other).catch((error: unknown) => {
      if (other.order.isPending()) throw error;
      // Nobody can pay for it any more.
      Log.warn('OtherPurchases', `User subscription ${other.id} stays unpaid`, error);
    });
  }
}

/** What costs nothing makes way by itself. That of `order` may already count as being paid, or not be listed yet. */
async function fetchHeld(subscriptionId: string | undefined, order?: OrderObject) {
  const isOwn = ({ id }: UserSubscriptionObject) => id === order?.userSubscriptionId;
  const [all, payments] = await readUntil(
    ([listed]) => !order?.userSubscriptionId || listed.some(isOwn),
    () => Promise.all([boProxy.bo.getUserSubscriptionsWithPaymentInfo(), boProxy.bo.getSubscriptionPayments({})]),
  );
  const had = all.filter((one) => one.subscription.id === subscriptionId && !isOwn(one));
  const others = had.filter((one) => !one.isFree());
  const billsOf = ({ id }: UserSubscriptionObject) =>
    findPendingSubscriptionPayments(payments.filter((bill) => bill.userSubscription.id === id));
  // Viewers can make good what they are shown. Behind that, what has run out would keep them from buying for ever.
  const shown = findMostRelevantUserSubscription(had);
  const isReplaced = (one: UserSubscriptionObject) =>
    one !== shown && ['lapsed', 'confirm'].includes(findStage(one, billsOf(one)));
  return {
    own: all.find(isOwn),
    taken: others.find((one) => isTaken(one, billsOf(one)) && !isReplaced(one)),
    unpaid: others.filter(
      (one) => one.order.orderStatus !== OrderStatus.Success && isOpenStage(findStage(one, billsOf(one))),
    ),
  };
}

function refuse(taken: UserSubscriptionObject | undefined): void {
  if (!taken) return;
  throw new MWError(MWErrorType.SubscriptionAlreadyPurchased, `User subscription ${taken.id} runs or is being paid`);
}
