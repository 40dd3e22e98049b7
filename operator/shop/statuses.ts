// Written as the states of orders are. Other back offices write "GracePeriod" and "Cancelled".

export enum HeldStatus {
  Active = 'ACTIVE',
  GracePeriod = 'GRACE_PERIOD',
  Suspended = 'SUSPENDED',
  Cancelled = 'CANCELED',
  /** Clients don't know it. */
  OnHold = 'ON_HOLD',
}

/** How far the purchase and the payment have come. */
export enum PurchaseStatus {
  Started = 'STARTED',
  Pending = 'PENDING',
  Unpaid = 'UNPAID',
  Cancelled = 'CANCELED',
  Error = 'ERROR',
  CreationInProgress = 'CREATION_IN_PROGRESS',
  CreationIncomplete = 'CREATION_INCOMPLETE',
}

export enum PaymentStatus {
  Pending = 'PENDING',
  PendingAuthorization = 'PENDING_AUTHORIZATION',
  InProgress = 'IN_PROGRESS',
  Success = 'SUCCESS',
  Error = 'ERROR',
}

/** What comes of another means of payment. */
export enum AssignmentStatus {
  Assigned = 'ASSIGNED',
  Succeeded = 'SUCCEEDED',
  RequiresAction = 'REQUIRES_ACTION',
  RequiresPaymentMethod = 'REQUIRES_PAYMENT_METHOD',
}
