import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import type { BackOfficeHandlers, Call } from '../backOffice/call';
import { refuseIfAway } from '../backOffice/call';
import { COUNTRY_CODE } from '../deployment';
import { ADYEN_METHODS, confirmByAdyen, payByAdyen } from '../paymentProvider/adyenPayments';
import { ADYEN_PATH, PAYMENT_PATH } from '../paymentProvider/PaymentProvider';
import { orNotFound, Refusal } from '../server/jsonReply';
import { isRecord, jsonBodyOf } from '../server/request';
import type { Order, Payment } from './Order';
import { requireOrder } from './shopHandlers';

const NOT_OFFERED = () => {
  throw new Refusal(HttpStatus.NotFound, 'This operator doesn’t offer it');
};

export const paymentHandlers = {
  getPaymentMethods: ({ shop }) => shop.paymentMethods.map((id) => ({ id })),

  async startPaymentTransaction(call) {
    const { request, nowMs, paymentProvider, view } = call;
    const { referenceId, paymentMethodId, amount, currency, extraParameters } = jsonBodyOf(request);
    refuseIfAway(call);
    const order = requireOrder(call, referenceId);
    const { fields } = order;
    if (!order.isPayable(nowMs)) throw new Refusal(HttpStatus.BadRequest, 'The order can’t be paid any more');
    const isRight = amount === fields.amount && currency === fields.product.price.currency;
    if (!isRight || paymentMethodId !== fields.paymentMethodId) {
      throw new Refusal(HttpStatus.BadRequest, 'The order is to be paid otherwise');
    }
    const charge = paymentProvider.open(fields.amount, fields.product.price.currency, (takenMs) =>
      order.settle(takenMs, false),
    );
    const payment = { startedMs: nowMs, charge };
    order.payments.push(payment);
    if (paymentMethodId !== 'adyen') return paymentJson(call, order, payment);
    const entered = isRecord(extraParameters) ? extraParameters : {};
    const adyenResponse = await payByAdyen(charge, entered, `${view.origin}${PAYMENT_PATH}bank.html`);
    return { ...paymentJson(call, order, payment), adyenResponse };
  },

  getAdyenConfiguration: ({ view }) => ({
    clientKey: 'corandel',
    environment: view.origin + ADYEN_PATH,
    countryCode: COUNTRY_CODE,
    paymentMethods: ADYEN_METHODS,
    storedPaymentMethods: [],
  }),

  confirmAdyenPayment(call) {
    const { payments } = requireOrder(call, jsonBodyOf(call.request).referenceId);
    return { adyenResponse: confirmByAdyen(orNotFound(payments.at(-1), 'payment').charge) };
  },

  getPayment(call, { paymentId }) {
    for (const order of call.household.orders) {
      const payment = order.payments.find(({ charge }) => charge.id === paymentId);
      if (payment) return paymentJson(call, order, payment);
    }
    return orNotFound(undefined, 'payment');
  },

  getStripePublicKey: ({ paymentProvider }) => ({ publicKey: paymentProvider.publicKey }),

  getCustomerPaymentMethods: () => [],
  addCustomerPaymentMethod: NOT_OFFERED,
  getCustomerPaymentMethod: NOT_OFFERED,
  deleteCustomerPaymentMethod: NOT_OFFERED,
  getHypAddCustomerPaymentMethodUrl: NOT_OFFERED,
  startStripeCustomerPortalSession: NOT_OFFERED,
  completeStripeCheckoutSession: NOT_OFFERED,
  getYunoConfiguration: NOT_OFFERED,
  startYunoCheckoutSession: NOT_OFFERED,
  startYunoAddPaymentMethodSession: NOT_OFFERED,
} satisfies Partial<BackOfficeHandlers>;

function paymentJson({ paymentProvider }: Call, order: Order, { startedMs, charge }: Payment): object {
  const { paymentMethodId, amount, product } = order.fields;
  return {
    id: charge.id,
    referenceId: order.id,
    paymentMethodId,
    status: charge.settlement ? 'Success' : charge.isCancelled ? 'Error' : 'Pending',
    creationDate: new Date(startedMs).toISOString(),
    amount,
    currency: product.price.currency,
    ...(paymentMethodId === 'stripe' && {
      stripePaymentClientSecret: charge.secret,
      stripePublishableApiKey: paymentProvider.publicKey,
    }),
  };
}
