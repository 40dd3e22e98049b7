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
