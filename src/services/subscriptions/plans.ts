import { boProxy } from '../../backoffice/core/boProxy';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { mw } from '../../core/mw';
import type { ProductObject } from '../../model/commerce/ProductObject';
import { getSupportedSubscriptionPlanOffers } from '../../model/commerce/payableOffers';
import { getSupportedSubscriptionPlans } from '../../model/commerce/planOffers';
import type { SubscriptionObject } from '../../model/commerce/SubscriptionObject';
import { findUserSubscriptionWithId } from './userSubscriptions';

// With only the plans and offers that the account can pay, if it can pay at all.

export async function getSubscriptionById(id: string): Promise<SubscriptionObject> {
  return keepPayablePlans(await boProxy.bo.getSubscriptionById(id));
}

export async function getMainSubscription(): Promise<SubscriptionObject> {
  return keepPayablePlans(await boProxy.bo.getMainSubscription());
}

/** Those that an account can have beside the main one. */
export async function getAdditionalSubscriptions(): Promise<SubscriptionObject[]> {
  const all = await boProxy.bo.getSubscriptions();
  return Promise.all(all.filter(({ mainSubscription }) => !mainSubscription).map(keepPayablePlans));
}

/** That of a user subscription, with the plans to which it could change. */
export async function getSubscriptionWithAllProducts(
  id: string,
  userSubscriptionId: string,
): Promise<SubscriptionObject> {
  const held = await boProxy.bo.getUserSubscriptionsBySubscriptionId(id, { allProducts: true });
  return keepPayablePlans(findUserSubscriptionWithId(held, userSubscriptionId).subscription);
}

export async function getSubscriptionPlanById(subscriptionId: string, planId: string): Promise<ProductObject> {
  const { products } = await boProxy.bo.getSubscriptionById(subscriptionId);
  const plan = products.find((product) => product.id === planId);
  if (!plan) throw invalid(planId, `not found in subscription ${subscriptionId}`);
  await mw.payment.waitForMethods();
  if (!mw.payment.paymentsEnabled) return plan;

  await mw.subscriptions.external?.updateProductsMetadata([plan]);
  plan.offers = getSupportedSubscriptionPlanOffers(plan, mw.payment.paymentMethods);
  if (plan.offers.length === 0) throw invalid(planId, 'does not support any available payment method');
  return plan;
}

/** Changes the subscription. */
async function keepPayablePlans(subscription: SubscriptionObject): Promise<SubscriptionObject> {
  await mw.payment.waitForMethods();
  const { paymentsEnabled, paymentMethods } = mw.payment;
  if (!paymentsEnabled || subscription.products.length === 0) return subscription;
  await mw.subscriptions.external?.updateProductsMetadata(subscription.products);
  subscription.products = getSupportedSubscriptionPlans(subscription.products, paymentMethods);
  return subscription;
}

function invalid(planId: string, reason: string): MWError {
  return new MWError(MWErrorType.InvalidParameter, `Subscription plan ${planId} ${reason}`);
}
