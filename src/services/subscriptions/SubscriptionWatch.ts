import { boProxy } from '../../backoffice/core/boProxy';
import { lastAnswers } from '../../backoffice/core/lastAnswers';
import type { EventEmitter } from '../../core/EventEmitter';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { UserSubscriptionStatus } from '../../model/commerce/subscriptionTypes';
import type { UserSubscriptionObject } from '../../model/commerce/UserSubscriptionObject';
import { StatusChangeTimer } from './StatusChangeTimer';
import { findDecidingSubscription } from './statusCheck';
import type { SubscriptionEvents } from './subscriptionEvents';
import { ReasonForCheckingSubscription, SubscriptionEvent } from './subscriptionEvents';

const WATCHABLE = [UserSubscriptionStatus.Active, UserSubscriptionStatus.GracePeriod];

/** Tells whether the main subscription lets the account watch, and notices when that ends. */
export class SubscriptionWatch {
  private timer?: StatusChangeTimer;
  private isOver = false;

  constructor(private readonly service: EventEmitter<SubscriptionEvents>) {}

  /** After a failure the last outcome holds, and is still watched over. */
  async check(reasonForCheckingSubscription: ReasonForCheckingSubscription) {
    const userSubscription = await fetchDecidingSubscription();
    if (this.isOver) return undefined;
    this.stop();
    if (userSubscription?.isActive()) {
      this.timer = new StatusChangeTimer(userSubscription, (status) => this.onStatusChanged(status));
      this.service.notify(SubscriptionEvent.SubscriptionStatusValid);
    } else {
      const renewal = { reasonForCheckingSubscription, userSubscription };
      this.service.notify(SubscriptionEvent.RenewSubscriptionRequired, renewal);
    }
    return userSubscription;
  }

  stop(): void {
    this.timer?.dispose();
    this.timer = undefined;
  }

  dispose(): void {
    this.isOver = true;
    this.stop();
  }

  private async onStatusChanged(status: UserSubscriptionStatus): Promise<void> {
    Log.info('Subscriptions', 'Main subscription status changed to', status);
    if (WATCHABLE.includes(status)) return;
    await this.check(ReasonForCheckingSubscription.RenewSubscriptionAfterStatusChangeRequired);
  }
}

/** Most accounts have an active one, and then nothing else need be known. */
async function fetchDecidingSubscription(): Promise<UserSubscriptionObject | undefined> {
  const held = await boProxy.bo.getUserSubscriptions();
  const active = held.find((candidate) => candidate.subscription.mainSubscription && candidate.isActive());
  if (active) return active;
  // It may have been paid for since the last start.
  lastAnswers.stopServing();
  const [candidates] = await Promise.all([
    boProxy.bo.getCurrentMainUserSubscriptions(),
    mw.payment.waitForMethodsIfSelling(),
  ]);
  return findDecidingSubscription(candidates, mw.payment.paymentMethods);
}
