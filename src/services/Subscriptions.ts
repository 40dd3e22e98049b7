import { EventEmitter } from '../core/EventEmitter';
import { notSupported } from '../core/errors';
import { mw } from '../core/mw';
import type { ReasonForCheckingSubscription, SubscriptionEvents } from './subscriptionEvents';
import { SubscriptionEvent } from './subscriptionEvents';

export class Subscriptions extends EventEmitter<SubscriptionEvents> {
  /** Where the operator wants the status checked, nobody is let in unchecked. */
  async checkSubscriptionStatus(reason: ReasonForCheckingSubscription): Promise<void> {
    if (mw.configuration.isCheckSubscriptionStateEnabled && !mw.customer.isAnonymous) {
      throw notSupported(`Checking the subscription status (${reason})`);
    }
    this.notify(SubscriptionEvent.SubscriptionStatusValid);
  }

  uninitialize(): void {
    this.clear();
  }
}
