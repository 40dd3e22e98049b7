/*
 * Reads Adyen's answers to a payment and sorts them into three outcomes: done, waiting for the
 * shopper, or failed. Waiting and failure are both told by throwing, and the errors carry the
 * whole response so that whoever catches them can go on from there. A bank slip is the one kind of
 * waiting that is returned as a value.
 */
import { MWError } from '../../../../core/errors';
import { MWErrorType } from '../../../../core/errorTypes';
import { fieldsOf } from '../../../../core/lenient';
import { readRecord } from '../../../../core/wire';
import {
  AdyenPaymentConfirmationRequiredError,
  AdyenResponseError,
} from '../../../../model/commerce/gateways/adyenErrors';
import { isAdyenPaymentResponse } from '../../../../model/commerce/gateways/adyenMappings';
import type { AdyenPaymentResponse } from '../../../../model/commerce/gateways/adyenTypes';
import { AdyenPaymentMethodType, AdyenPaymentResultCode } from '../../../../model/commerce/gateways/adyenTypes';
import type { BankSlipInfo } from '../../../../model/commerce/subscriptionPayments';

const { ChallengeShopper, IdentifyShopper, RedirectShopper } = AdyenPaymentResultCode;

const ASKED_BY_BANK = [ChallengeShopper, IdentifyShopper, RedirectShopper];

export function paymentResponseFromConfirmPaymentJson(json: unknown): AdyenPaymentResponse {
  const { adyenResponse } = fieldsOf(json);
  if (isAdyenPaymentResponse(adyenResponse)) return adyenResponse;
  throw new MWError(MWErrorType.BOBadResponse, 'Missing Adyen response');
}

/** For an answer that isn't the last word: the shopper must act, or the payment can't go on. */
export function refuseUnfinishedPayment(response: AdyenPaymentResponse): never {
  // The order counts: PayPal is matched by its action whatever the result code, so a pending
  // PayPal payment ends here and not below. Pix needs both its action and the pending code; with
  // another code that the bank doesn't use, it ends as an unexpected result.
  const { resultCode, action } = response;
  if (ASKED_BY_BANK.includes(resultCode) || action?.paymentMethodType === AdyenPaymentMethodType.PayPal) {
    throw new AdyenPaymentConfirmationRequiredError('Payment requires authentication', response, false);
  }
  if (resultCode === AdyenPaymentResultCode.Pending && action?.paymentMethodType === AdyenPaymentMethodType.Pix) {
    throw new AdyenPaymentConfirmationRequiredError('PIX payment requires authorization', response, true);
  }
  throw new AdyenResponseError(`Unexpected result code ${resultCode}`, response);
}

/** What a shopper without a card takes to the bank. Fails unless the payment is done, or waits for nothing but that. */
export function bankSlipOfPaymentResponse(response: AdyenPaymentResponse): BankSlipInfo | undefined {
  const { resultCode, action } = response;
  // A payment that is already authorised needs no slip, so undefined means success here.
  if (resultCode === AdyenPaymentResultCode.Authorised) return undefined;
  const isBankSlip = action?.paymentMethodType === AdyenPaymentMethodType.BoletoBancario;
  // Both must fit: a code that presents something to the shopper, but for another method than
  // Boleto, is refused as well.
  if (resultCode !== AdyenPaymentResultCode.PresentToShopper || !isBankSlip) return refuseUnfinishedPayment(response);
  const wire = readRecord(action, 'action');
  return { reference: wire.text('reference'), downloadUrl: wire.text('downloadUrl') };
}
