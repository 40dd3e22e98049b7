import { boProxy } from '../backoffice/core/boProxy';
import { EventEmitter } from '../core/EventEmitter';
import { MWError, notSupported } from '../core/errors';
import { MWErrorType } from '../core/errorTypes';
import { Log } from '../core/log';
import { mw } from '../core/mw';
import type { ProductObject } from '../model/commerce/ProductObject';
import { getSupportedSubscriptionPlanOffers } from '../model/commerce/payableOffers';
import type { ReasonForCheckingSubscription, SubscriptionEvents } from './subscriptionEvents';
import { SubscriptionEvent } from './subscriptionEvents';

export class Subscriptions extends EventEmitter<SubscriptionEvents> {
  /** Refuses a build that sells through an application store: its purchases would be paid and never linked. */
  async initialize(): Promise<void> {
    if (boProxy.bo.externalSubscriptionsService?.externalSubscriptionsEnabled) {
      throw notSupported('Subscribing through an application store');
    }
  }

  /** The application has come to the foreground, perhaps from the store. */
  async resume(): Promise<void> {
    await boProxy.bo.externalSubscriptionsService?.resume();
  }

  getUserSubscriptions() {
    return boProxy.bo.getUserSubscriptions();
  }

  /** With only the offers that the account can pay, if it can pay at all. */
  async getSubscriptionPlanById(subscriptionId: string, planId: string): Promise<ProductObject> {
    const invalid = (reason: string) =>
      new MWError(MWErrorType.InvalidParameter, `Subscription plan ${planId} ${reason}`);
    const { products } = await boProxy.bo.getSubscriptionById(subscriptionId);
    const plan = products.find((product) => product.id === planId);
    if (!plan) throw invalid(`not found in subscription ${subscriptionId}`);
    if (!mw.payment.paymentsEnabled) return plan;

    await boProxy.bo.externalSubscriptionsService?.updateProductsMetadata([plan]);
    plan.offers = getSupportedSubscriptionPlanOffers(plan, mw.payment.paymentMethods);
    if (plan.offers.length === 0) throw invalid('does not support any available payment method');
    return plan;
  }

  /** Nothing can be checked yet, and an operator who wants it done still has viewers who have paid. */
  async checkSubscriptionStatus(reason: ReasonForCheckingSubscription): Promise<void> {
    if (mw.configuration.isCheckSubscriptionStateEnabled && !mw.customer.isAnonymous) {
      Log.warn('Subscriptions', 'The subscription status is not checked, though the settings ask for it:', reason);
    }
    this.notify(SubscriptionEvent.SubscriptionStatusValid);
  }

  uninitialize(): void {
    this.clear();
  }
}
