import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import type { BillingPayment } from '../subscriptionPayments';
import type { AdyenErrorCode, AdyenPaymentResponse } from './adyenTypes';

/** The provider gave an answer with which the payment can't go on. */
export class AdyenResponseError extends MWError {
  constructor(
    message: string,
    /** Without a result when the provider refused the request itself. */
    readonly adyenResponse: Partial<AdyenPaymentResponse>,
  ) {
    super(MWErrorType.PaymentAdyenError, message);
  }
}

/** Nobody has paid it in time. */
export class CodeExpiredError extends AdyenResponseError {}

/** The shopper must still act: pass 3-D Secure, which can't be cancelled, or pay by Pix, which can. */
export class AdyenPaymentConfirmationRequiredError extends AdyenResponseError {
  constructor(
    message: string,
    override readonly adyenResponse: AdyenPaymentResponse,
    readonly cancellable: boolean,
  ) {
    super(message, adyenResponse);
  }
}

export class AdyenBillingPaymentConfirmationRequiredError extends AdyenPaymentConfirmationRequiredError {
  constructor(
    message: string,
    response: AdyenPaymentResponse,
    cancellable: boolean,
    readonly payment: BillingPayment,
  ) {
    super(message, response, cancellable);
  }
}

/** The shopper's input is invalid. */
export class AdyenValidationError extends MWError {
  constructor(
    message: string,
    readonly errorCode: AdyenErrorCode | string,
  ) {
    super(MWErrorType.PaymentAdyenError, message);
  }
}
