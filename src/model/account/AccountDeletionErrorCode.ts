/** The `code` of an `AccountDeletionNotAllowed` error. */
export enum AccountDeletionErrorCode {
  SubscriptionNotCancelled = 'SubscriptionNotCancelled',
  ThirdPartySubscriptionLinked = 'ThirdPartySubscriptionLinked',
  NotAllowedForAnotherReason = 'NotAllowedForAnotherReason',
  VerificationCodeInvalid = 'VerificationCodeInvalid',
}
