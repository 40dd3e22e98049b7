// The values are the provider's.

export enum StripeErrorType {
  ApiConnectionError = 'api_connection_error',
  ApiError = 'api_error',
  AuthenticationError = 'authentication_error',
  CardError = 'card_error',
  IdempotencyError = 'idempotency_error',
  InvalidRequestError = 'invalid_request_error',
  RateLimitError = 'rate_limit_error',
  ValidationError = 'validation_error',
}

export enum StripeErrorCode {
  ApiKeyExpired = 'api_key_expired',
  BalanceInsufficient = 'balance_insufficient',
  CardDeclined = 'card_declined',
  CardDeclineRateLimitExceeded = 'card_decline_rate_limit_exceeded',
  ExpiredCard = 'expired_card',
  IncompleteZip = 'incomplete_zip',
  IncorrectCvc = 'incorrect_cvc',
  IncorrectNumber = 'incorrect_number',
  IncorrectZip = 'incorrect_zip',
  InstantPayoutsUnsupported = 'instant_payouts_unsupported',
  InvalidCardType = 'invalid_card_type',
  InvalidCvc = 'invalid_cvc',
  InvalidExpiryMonth = 'invalid_expiry_month',
  InvalidExpiryYear = 'invalid_expiry_year',
  InvalidNumber = 'invalid_number',
  PaymentIntentActionRequired = 'payment_intent_action_required',
  PostalCodeInvalid = 'postal_code_invalid',
  ProcessingError = 'processing_error',
  SecretKeyRequired = 'secret_key_required',
}
