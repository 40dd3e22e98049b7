import { isErrorOfType } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { AdyenResponseError, AdyenValidationError } from './adyenErrors';
import { AdyenPaymentResultCode } from './adyenTypes';
import { StripeError } from './StripeError';
import { StripeErrorType } from './stripeTypes';

/** After these it isn't known whether the provider has the money. */
const DOUBTFUL: readonly string[] = [StripeErrorType.ApiConnectionError, StripeErrorType.ApiError];

/** The provider itself hears later whether it gets the money. */
const UNDECIDED: readonly unknown[] = [AdyenPaymentResultCode.Pending, AdyenPaymentResultCode.Received];

/**
 * The provider has said no, another window is paying for the same (`ActionAborted`), or the browser must not leave for the
 * bank. The provider's form tells why, and the viewer can try again.
 */
export function isRefusal(error: unknown): boolean {
  if (error instanceof StripeError) return !DOUBTFUL.includes(error.type);
  if (error instanceof AdyenResponseError) return !UNDECIDED.includes(error.adyenResponse.resultCode);
  if (error instanceof AdyenValidationError) return true;
  return isErrorOfType(error, MWErrorType.ActionAborted, MWErrorType.PaymentReturnNotStored);
}
