import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { StripeError } from './gateways/StripeError';
import type { PaymentObject } from './PaymentObject';

/** A payment that has begun and was not made. Log its type and message alone: the payment holds the provider's secrets. */
export class PaymentError extends MWError {
  constructor(
    message: string,
    readonly payment: Pick<PaymentObject, 'orderId'>,
    cause?: unknown,
  ) {
    super(
      MWErrorType.PaymentError,
      message,
      cause instanceof StripeError ? (cause.declineCode ?? cause.code) : undefined,
    );
    if (cause !== undefined) this.setUnderlyingError(cause);
  }
}
