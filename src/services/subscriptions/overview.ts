import { boProxy } from '../../backoffice/core/boProxy';
import { mw } from '../../core/mw';
import type { ProductObject } from '../../model/commerce/ProductObject';
import type { SubscriptionObject } from '../../model/commerce/SubscriptionObject';
import type { SubscriptionFacts } from '../../model/commerce/subscriptionFacts';
import { findMostRelevantUserSubscription, getSubscriptionFacts } from '../../model/commerce/subscriptionFacts';
import type { UserSubscriptionObject } from '../../model/commerce/UserSubscriptionObject';
import { getMainSubscription } from './plans';

export interface HeldSubscription extends SubscriptionFacts {
  readonly userSubscription: UserSubscriptionObject;
  /** Begins with the next period. */
  readonly nextPlan?: ProductObject;
}

export interface SubscriptionOverview {
  readonly subscription: SubscriptionObject;
  /** Nothing where the account has never had it, or it was paid once and is over. */
  readonly held?: HeldSubscription;
}

/** The main subscription with what the account has of it, by one look at the account. */
export async function fetchMainSubscriptionOverview(): Promise<SubscriptionOverview> {
  const [subscription, all] = await Promise.all([
    getMainSubscription(),
    boProxy.bo.getUserSubscriptionsWithPaymentInfo(),
  ]);
  const main = all.filter((held) => held.subscription.mainSubscription);
  const userSubscription = findMostRelevantUserSubscription(main);
  if (!userSubscription) return { subscription };
  const { id: userSubscriptionId, changeToOrderId } = userSubscription;
  const [payments, changeOrder] = await Promise.all([
    boProxy.bo.getSubscriptionPayments({ userSubscriptionId }),
    changeToOrderId ? mw.payment.getOrder(changeToOrderId) : undefined,
  ]);
  const facts = getSubscriptionFacts(userSubscription, payments, changeOrder);
  const nextPlan = changeOrder && subscription.products.find(({ id }) => id === changeOrder.productId);
  return { subscription, held: { ...facts, userSubscription, nextPlan } };
}
