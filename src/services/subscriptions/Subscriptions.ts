import { isIAPEnabled } from '../../app/config/inAppPurchase';
import { EventEmitter } from '../../core/EventEmitter';
import { LaterWork } from '../../core/LaterWork';
import { loadCode } from '../../core/loadCode';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import type { UserSubscriptionObject } from '../../model/commerce/UserSubscriptionObject';
import { platformServices } from '../../platform/platformServices';
import type { ExternalSubscriptions } from './ExternalSubscriptions';
import type { SubscriptionEvents } from './subscriptionEvents';
import { ReasonForCheckingSubscription, SubscriptionEvent } from './subscriptionEvents';

const TAG = 'Subscriptions';

/**
 * Whether the account may watch, by its main subscription. What a viewer does with subscriptions are functions of the
 * files beside this one.
 */
export class Subscriptions extends EventEmitter<SubscriptionEvents> {
  /** Only where the device has an application store through which this build sells. */
  external?: ExternalSubscriptions;
  private isMainSubscriptionCancelled = false;
  private readonly watch = new LaterWork(
    () => loadCode(import('./SubscriptionWatch')),
    ({ SubscriptionWatch }) => new SubscriptionWatch(this),
  );

  async initialize(): Promise<void> {
    const { applicationStore } = platformServices;
    if (!applicationStore || !isIAPEnabled) return;
    const { ExternalSubscriptions } = await loadCode(import('./ExternalSubscriptions'));
    this.external = new ExternalSubscriptions(applicationStore);
    await this.external.initialize();
  }

  /** The application has come to the foreground, perhaps from the store. */
  async resume(): Promise<void> {
    await this.external?.resume();
  }

  uninitialize(): void {
    this.external?.terminate().catch((error: unknown) => Log.error(TAG, 'The application store stays open', error));
    this.watch.current?.dispose();
    this.watch.end();
    this.clear();
  }

  /** Tells the outcome by an event, and watches over it. Answers the subscription that has decided. */
  async checkSubscriptionStatus(reason: ReasonForCheckingSubscription): Promise<UserSubscriptionObject | undefined> {
    if (mw.configuration.isCheckSubscriptionStateEnabled && !mw.customer.isAnonymous) {
      return this.watch.run((watch) => watch.check(reason));
    }
    this.notify(SubscriptionEvent.SubscriptionStatusValid);
    return undefined;
  }

  /** The viewer wants to look around without a subscription, where the operator allows it. */
  accessWithoutActiveSubscription(): void {
    if (mw.configuration.isBlockingWithoutSubsriptionEnabled) {
      this.checkAgain();
    } else {
      this.watch.current?.stop();
      this.notify(SubscriptionEvent.SubscriptionStatusValid);
    }
  }

  /** The viewer may go on managing subscriptions, so the account is checked only afterwards. */
  noteCancelledMainSubscription(): void {
    this.isMainSubscriptionCancelled = true;
  }

  /** For whatever closes behind a viewer who may have cancelled the main subscription. */
  checkIfSubscriptionStatusChanged(): void {
    if (!this.isMainSubscriptionCancelled) return;
    this.isMainSubscriptionCancelled = false;
    this.checkAgain();
  }

  private checkAgain(): void {
    this.checkSubscriptionStatus(ReasonForCheckingSubscription.RenewSubscriptionAfterStatusChangeRequired).catch(
      (error: unknown) => Log.error(TAG, 'Error checking subscription status', error),
    );
  }
}
