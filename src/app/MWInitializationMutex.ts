import { BackOfficeEvent } from '../backoffice/core/backOfficeEvents';
import type { Unsubscribe } from '../core/EventEmitter';
import { Log } from '../core/log';
import { Mutex } from '../core/Mutex';
import { CustomerEvent } from '../services/customer/customerEvents';
import { SubscriptionEvent } from '../services/subscriptions/subscriptionEvents';
import { UserAgreementEvent } from '../services/userAgreementEvents';
import type { Services } from './Services';

type Follow = <Name extends string>(
  source: Record<'on' | 'once', (name: NoInfer<Name>, listener: () => void) => Unsubscribe>,
  name: Name,
) => Unsubscribe;

/** Locked while the start is at work, and free whenever the viewer must act, who may choose to start anew. */
export class MWInitializationMutex extends Mutex {
  /** The listeners must go when the start has ended: after it, nobody would undo their lock. */
  attachListeners({ bo, userAgreement, customer, subscriptions }: Services): Unsubscribe[] {
    const lockOn: Follow = (source, name) => source.on(name, () => this.follow(name, true));
    const lockOnce: Follow = (source, name) => source.once(name, () => this.follow(name, true));
    const unlockOn: Follow = (source, name) => source.on(name, () => this.follow(name, false));
    return [
      unlockOn(bo, BackOfficeEvent.LoginRequired),
      unlockOn(bo, BackOfficeEvent.LoginUserActionRequired),
      // Some sign-ins fail with only one of these two, and no "loginRequired".
      unlockOn(bo, BackOfficeEvent.LoginError),
      unlockOn(bo, BackOfficeEvent.ShowLogoutPrompt),
      lockOn(bo, BackOfficeEvent.LoginInProgress),
      // The shell offers to try again, which must not wait for the time-outs of the remaining steps.
      unlockOn(bo, BackOfficeEvent.BackOfficeUnavailable),
      // The shell starts anew, so the remaining steps would load an account only to drop it.
      unlockOn(bo, BackOfficeEvent.Relogin),

      unlockOn(userAgreement, UserAgreementEvent.UidUsageAgreementRequired),
      lockOnce(userAgreement, UserAgreementEvent.UidUsageAgreementConfirmed),

      unlockOn(customer, CustomerEvent.DeviceUnregistered),
      lockOnce(customer, CustomerEvent.DeviceRegistered),

      unlockOn(subscriptions, SubscriptionEvent.RenewSubscriptionRequired),
      lockOnce(subscriptions, SubscriptionEvent.SubscriptionStatusValid),

      unlockOn(customer, CustomerEvent.ProfileChoiceRequired),
      unlockOn(customer, CustomerEvent.ProfilePinRequired),
      unlockOn(customer, CustomerEvent.ProfileChangeFailed),
      lockOn(customer, CustomerEvent.ProfileChangeStarted),
    ];
  }

  private follow(event: string, isAtWork: boolean): void {
    const handler = `on${event.charAt(0).toUpperCase()}${event.slice(1)}`;
    Log.debug('MWInitializationMutex', `${handler}: ${isAtWork ? 'locking' : 'unlocking'} mutex`);
    if (isAtWork) this.lock();
    else this.unlock();
  }
}
