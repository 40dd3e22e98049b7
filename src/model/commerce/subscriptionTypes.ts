/** The values are the back office's. */
export enum UserSubscriptionStatus {
  Active = 'Active',
  /** Bought, and starts later. */
  ActivationSoon = 'ActivationSoon',
  /** Its start was postponed; it is shown as active. */
  Delayed = 'Delayed',
  /** The renewal failed, and access goes on for a while. */
  GracePeriod = 'GracePeriod',
  Paused = 'Paused',
  /** Unpaid, and without access. */
  Suspended = 'Suspended',
  Cancelled = 'Cancelled',
}

/** How far a subscription's purchase and payment have come. The values are the back office's. */
export enum SubscriptionStatus {
  Started = 'Started',
  Pending = 'Pending',
  Unpaid = 'Unpaid',
  Cancelled = 'Cancelled',
  Error = 'Error',
  CreationInProgress = 'CreationInProgress',
  CreationIncomplete = 'CreationIncomplete',
}

/** The back office's answer when a subscription gets another means of payment. */
export enum PaymentUpdateStatus {
  Assigned = 'Assigned',
  Succeeded = 'Succeeded',
  Processing = 'Processing',
  /** The viewer must act. */
  RequiresAction = 'RequiresAction',
  /** This and the next one mean that the change has failed. */
  RequiresPaymentMethod = 'RequiresPaymentMethod',
  RequiresConfirmation = 'RequiresConfirmation',
}

/** What a card payment through Stripe still needs from the viewer. */
export enum PaymentActionType {
  StripeConfirmCardPayment = 'StripeConfirmCardPayment',
  StripePaymentMethodRequired = 'StripePaymentMethodRequired',
}

/** The application store in which a subscription was bought. */
export enum ExternalSubscriptionType {
  Amazon = 'Amazon',
  Apple = 'Apple',
  Google = 'Google',
}
