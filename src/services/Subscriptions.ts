import { boProxy } from '../backoffice/core/boProxy';
import { EventEmitter } from '../core/EventEmitter';
import { notSupported } from '../core/errors';
import { LaterWork } from '../core/LaterWork';
import { laterCode } from '../core/loadCode';
import { Log } from '../core/log';
import { mw } from '../core/mw';
import type { ProductObject } from '../model/commerce/ProductObject';
import { platformServices } from '../platform/platformServices';
import type { ReasonForCheckingSubscription, SubscriptionEvents } from './subscriptionEvents';
import { SubscriptionEvent } from './subscriptionEvents';

const loadWork = laterCode(() => import('./SubscriptionsWork'));

export class Subscriptions extends EventEmitter<SubscriptionEvents> {
  private readonly work = new LaterWork(loadWork, ({ SubscriptionsWork }) => new SubscriptionsWork());

  /** Refuses a build that sells through an application store: its purchases would be paid and never linked. */
  async initialize(): Promise<void> {
    if (platformServices.applicationStore) throw notSupported('Subscribing through an application store');
  }

  /** The application has come to the foreground, perhaps from the store. */
  async resume(): Promise<void> {
    await platformServices.applicationStore?.resume();
  }

  getUserSubscriptions() {
    return boProxy.bo.getUserSubscriptions();
  }

  /** With only the offers that the account can pay, if it can pay at all. */
  getSubscriptionPlanById(subscriptionId: string, planId: string): Promise<ProductObject> {
    return this.work.run((work) => work.getSubscriptionPlanById(subscriptionId, planId));
  }

  /** Nothing can be checked yet, and an operator who wants it done still has viewers who have paid. */
  async checkSubscriptionStatus(reason: ReasonForCheckingSubscription): Promise<void> {
    if (mw.configuration.isCheckSubscriptionStateEnabled && !mw.customer.isAnonymous) {
      Log.warn('Subscriptions', 'The subscription status is not checked, though the settings ask for it:', reason);
    }
    this.notify(SubscriptionEvent.SubscriptionStatusValid);
  }

  uninitialize(): void {
    this.work.end();
    this.clear();
  }
}
