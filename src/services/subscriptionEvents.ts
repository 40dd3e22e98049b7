export enum SubscriptionEvent {
  RenewSubscriptionRequired = 'RenewSubscriptionRequired',
  SubscriptionStatusValid = 'SubscriptionStatusValid',
  SubscriptionStatusTimerStarted = 'SubscriptionStatusTimerStarted',
}

export enum ReasonForCheckingSubscription {
  RenewSubscriptionAfterLoginRequired = 'RenewSubscriptionAfterLoginRequired',
  RenewSubscriptionAfterStatusChangeRequired = 'RenewSubscriptionAfterStatusChangeRequired',
}

export interface SubscriptionEvents {
  [SubscriptionEvent.RenewSubscriptionRequired]: [
    demand?: { reasonForCheckingSubscription: ReasonForCheckingSubscription },
  ];
  [SubscriptionEvent.SubscriptionStatusValid]: [];
  [SubscriptionEvent.SubscriptionStatusTimerStarted]: [];
}
