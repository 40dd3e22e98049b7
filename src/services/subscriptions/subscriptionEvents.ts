import type { UserSubscriptionObject } from '../../model/commerce/UserSubscriptionObject';

export enum SubscriptionEvent {
  RenewSubscriptionRequired = 'RenewSubscriptionRequired',
  SubscriptionStatusValid = 'SubscriptionStatusValid',
}

export enum ReasonForCheckingSubscription {
  RenewSubscriptionAfterLoginRequired = 'RenewSubscriptionAfterLoginRequired',
  RenewSubscriptionAfterStatusChangeRequired = 'RenewSubscriptionAfterStatusChangeRequired',
}

export interface SubscriptionRenewal {
  readonly reasonForCheckingSubscription?: ReasonForCheckingSubscription;
  /** The one to renew, if the account has had any. */
  readonly userSubscription?: UserSubscriptionObject;
}

export interface SubscriptionEvents {
  [SubscriptionEvent.RenewSubscriptionRequired]: [renewal?: SubscriptionRenewal];
  [SubscriptionEvent.SubscriptionStatusValid]: [];
}
