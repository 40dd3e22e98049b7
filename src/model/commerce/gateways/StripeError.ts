import { StripeDeclineCode, StripeErrorCode } from './stripeTypes';

/** A failure of the card form. Its codes are texts, since the provider has more of them than the enumerations name. */
export class StripeError extends Error {
  override readonly name = 'StripeError';

  constructor(
    message: string,
    readonly code: string | undefined,
    readonly type: string,
    readonly declineCode?: string,
  ) {
    super(message);
  }
}

const INPUT_CODES = [
  StripeErrorCode.IncompleteZip,
  StripeErrorCode.IncorrectCvc,
  StripeErrorCode.IncorrectNumber,
  StripeErrorCode.IncorrectZip,
  StripeErrorCode.InvalidCvc,
  StripeErrorCode.InvalidExpiryMonth,
  StripeErrorCode.InvalidExpiryYear,
  StripeErrorCode.InvalidNumber,
  StripeErrorCode.PostalCodeInvalid,
];

const INPUT_DECLINE_CODES = [
  StripeDeclineCode.IncorrectCvc,
  StripeDeclineCode.IncorrectNumber,
  StripeDeclineCode.IncorrectZip,
  StripeDeclineCode.InvalidCvc,
  StripeDeclineCode.InvalidExpiryMonth,
  StripeDeclineCode.InvalidExpiryYear,
  StripeDeclineCode.InvalidNumber,
];

/** Whether the viewer can mend it by correcting the form. */
export function isStripeErrorCausedByUserInput({ code, declineCode }: StripeError): boolean {
  if (code === StripeErrorCode.CardDeclined) return INPUT_DECLINE_CODES.some((known) => known === declineCode);
  return INPUT_CODES.some((known) => known === code);
}
