import { expect, it } from 'vitest';
import { errorFromStatus } from '../../backoffice/core/http/errorFromStatus';
import { retype, unexplained } from '../../backoffice/core/retype';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { AdyenPaymentConfirmationRequiredError, AdyenResponseError } from '../../model/commerce/gateways/adyenErrors';
import { AdyenPaymentResultCode } from '../../model/commerce/gateways/adyenTypes';
import { StripeError } from '../../model/commerce/gateways/StripeError';
import { PaymentError } from '../../model/commerce/PaymentError';
import { judgeFailure } from './judgeFailure';

const offline = new MWError(MWErrorType.NetworkNoConnection);
const answer = (status: number, errorCode?: string) => errorFromStatus(status, { errors: [{ errorCode }] });
const duringPayment = (cause?: unknown) => new PaymentError('not paid', { orderId: '1' }, cause);
const { Received, RedirectShopper } = AdyenPaymentResultCode;
const bankAsks = { resultCode: RedirectShopper };

it.each<[ReturnType<typeof judgeFailure>, string, unknown]>([
  ['refused', 'a declined card', duringPayment(new StripeError('no', 'card_declined', 'card_error'))],
  ['refused', 'a bill that the back office calls failed', duringPayment()],
  ['refused', 'what the provider refuses', new AdyenResponseError('no', {})],
  ['refused', 'a known reason', retype(answer(400, 'UpgradeError'), MWErrorType.SubscriptionUpgrade)],
  ['refused', 'a forbidden order', retype(answer(403), MWErrorType.TransactionVPNForbidden)],
  ['unknown', 'no reason', answer(400)],
  ['unknown', 'a gateway that answers for the service', answer(503)],
  ['unknown', 'a lost answer', offline],
  ['unknown', 'a lost answer in the words of an operation', unexplained(offline)],
  ['unknown', 'a provider out of reach', duringPayment(new StripeError('?', undefined, 'api_connection_error'))],
  ['unknown', 'a question of the bank', new AdyenPaymentConfirmationRequiredError('?', bankAsks, false)],
  ['unknown', 'money that the provider awaits', new AdyenResponseError('?', { resultCode: Received })],
  ['unknown', 'an order that is too late to cancel', retype(answer(404), MWErrorType.TransactionNotFinalized)],
  ['unknown', 'our own fault', new TypeError('undefined is not a function')],
  ['done', 'a second order', retype(answer(400, 'Any'), MWErrorType.SubscriptionAlreadyPurchased)],
  ['done', 'a bill that was paid before', answer(400, 'PaymentAlreadyFinished')],
  ['done', 'a package without its channels', retype(offline, MWErrorType.RefreshChannelListFailed)],
])('%s: %s', (verdict, _, error) => {
  expect(judgeFailure(error)).toBe(verdict);
});
