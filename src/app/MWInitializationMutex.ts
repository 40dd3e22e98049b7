import { BackOfficeEvent } from '../backoffice/core/backOfficeEvents';
import type { Unsubscribe } from '../core/EventEmitter';
import { Mutex } from '../core/Mutex';
import { CustomerEvent } from '../services/customer/customerEvents';
import { SubscriptionEvent } from '../services/subscriptionEvents';
import { UserAgreementEvent } from '../services/userAgreementEvents';
import type { Services } from './Services';

/** Locked while the start is at work, and free whenever the viewer must act, who may choose to start anew. */
export class MWInitializationMutex extends Mutex {
  /** The listeners must go when the start has ended: after it, nobody would undo their lock. */
  attachListeners({ bo, userAgreement, customer, subscriptions }: Services): Unsubscribe[] {
    const lock = () => this.lock();
    const unlock = () => this.unlock();
    return [
      bo.on(BackOfficeEvent.LoginRequired, unlock),
      bo.on(BackOfficeEvent.LoginUserActionRequired, unlock),
      // Some sign-ins fail with only one of these two, and no "loginRequired".
      bo.on(BackOfficeEvent.LoginError, unlock),
      bo.on(BackOfficeEvent.ShowLogoutPrompt, unlock),
      bo.on(BackOfficeEvent.LoginInProgress, lock),
      // The shell offers to try again, which must not wait for the time-outs of the remaining steps.
      bo.on(BackOfficeEvent.BackOfficeUnavailable, unlock),

      userAgreement.on(UserAgreementEvent.UidUsageAgreementRequired, unlock),
      userAgreement.once(UserAgreementEvent.UidUsageAgreementConfirmed, lock),

      customer.on(CustomerEvent.DeviceUnregistered, unlock),
      customer.once(CustomerEvent.DeviceRegistered, lock),

      subscriptions.on(SubscriptionEvent.RenewSubscriptionRequired, unlock),
      subscriptions.once(SubscriptionEvent.SubscriptionStatusValid, lock),

      customer.on(CustomerEvent.ProfileChoiceRequired, unlock),
      customer.on(CustomerEvent.ProfilePinRequired, unlock),
      customer.on(CustomerEvent.ProfileChangeFailed, unlock),
      customer.on(CustomerEvent.ProfileChangeStarted, lock),
    ];
  }
}
