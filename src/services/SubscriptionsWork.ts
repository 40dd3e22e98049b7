/*
 * Finds one plan within a subscription and narrows its offers to the payment methods available. An
 * unknown plan and a plan without a payable offer reject with the same error type and differ only
 * in the message.
 */
import { boProxy } from '../backoffice/core/boProxy';
import { MWError } from '../core/errors';
import { MWErrorType } from '../core/errorTypes';
import { mw } from '../core/mw';
import type { ProductObject } from '../model/commerce/ProductObject';
import { getSupportedSubscriptionPlanOffers } from '../model/commerce/payableOffers';

/** What a viewer does with subscriptions. */
export class SubscriptionsWork {
  async getSubscriptionPlanById(subscriptionId: string, planId: string): Promise<ProductObject> {
    const invalid = (reason: string) =>
      new MWError(MWErrorType.InvalidParameter, `Subscription plan ${planId} ${reason}`);
    const { products } = await boProxy.bo.getSubscriptionById(subscriptionId);
    const plan = products.find((product) => product.id === planId);
    if (!plan) throw invalid(`not found in subscription ${subscriptionId}`);
    // Without payments there are no methods to compare with, so the plan is returned with its
    // offers untouched rather than refused.
    if (!mw.payment.paymentsEnabled) return plan;

    // Writes the narrowed list onto the fetched product itself.
    plan.offers = getSupportedSubscriptionPlanOffers(plan, mw.payment.paymentMethods);
    if (plan.offers.length === 0) throw invalid('does not support any available payment method');
    return plan;
  }
}
