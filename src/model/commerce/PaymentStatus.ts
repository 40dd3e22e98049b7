/** The values are the back office's. */
export enum PaymentStatus {
  Pending = 'Pending',
  /** Waits for the shopper's authorisation, or for a bank slip to be paid. */
  PendingAuthorization = 'PendingAuthorization',
  InProgress = 'InProgress',
  Success = 'Success',
  Error = 'Error',
}
