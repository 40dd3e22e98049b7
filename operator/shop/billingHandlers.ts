import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import { AdyenPaymentMethodType, AdyenPaymentResultCode } from '../../src/model/commerce/gateways/adyenTypes';
import { PaymentUpdateStatus, SubscriptionStatus } from '../../src/model/commerce/subscriptionTypes';
import type { BackOfficeHandlers, Call } from '../backOffice/call';
import { refuseIfAway } from '../backOffice/call';
import { enteredMethodOfAdyen, payByAdyen } from '../paymentProvider/adyenPayments';
import type { Charge } from '../paymentProvider/Charge';
import { outcomeOfCard } from '../paymentProvider/cards';
import type { EnteredCard } from '../paymentProvider/hostedPages';
import { orNotFound, Refusal } from '../server/jsonReply';
import { isRecord, jsonBodyOf } from '../server/request';
import { billsJson, getPaymentStatus } from './bills';
import { requireMethod, requireReturnUrl } from './cardHandlers';
import type { HeldSubscription } from './HeldSubscription';
import { openCharge } from './openCharge';
import { requireOrder } from './shopHandlers';
import { requireHeld } from './subscriptionHandlers';
import { redeem } from './voucherHandlers';

const SESSION_PLACEHOLDER = '{CHECKOUT_SESSION_ID}';

export const billingHandlers = {
  /** Nothing for what was a gift. */
  getSubscriptionsPaymentInfo: (call) =>
    call.household.subscriptions
      .filter(({ order }) => order.fields.paymentMethodId !== 'voucher')
      .map((held) => ({
        userSubscriptionId: held.id,
        paymentSystem: held.order.fields.paymentMethodId,
        customerPaymentMethodId: held.method?.id ?? null,
        customerPaymentMethodType: held.paidBy,
        status: getPaymentStatus(held, call.nowMs),
        paidUntil: new Date(held.getStatusEndMs(call.nowMs)).toISOString(),
        extraParameters: duePaymentJson(held, call),
      })),

  getSubscriptionPayments(call) {
    const asked = call.request.query.get('userSubscriptionId');
    return call.household.subscriptions
      .filter(({ id, order }) => (!asked || id === asked) && order.fields.paymentMethodId !== 'voucher')
      .flatMap((held) => billsJson(held, call));
  },

  async startSubscription(call) {
    const { referenceId, customerPaymentMethodId, extraParameters, code } = jsonBodyOf(call.request);
    refuseIfAway(call);
    const order = requireOrder(call, referenceId);
    const held = requireHeld(call, order.fields.userSubscriptionId);
    if (!order.isPayable(call.nowMs)) throw new Refusal(HttpStatus.BadRequest, 'The order can’t be paid any more');
    held.method = call.household.paymentMethods.find(({ id }) => id === customerPaymentMethodId);
    if (code) held.voucher = redeem(`${code}`, order.fields.amount, call.nowMs);
    const parameters = isRecord(extraParameters) ? extraParameters : {};
    const answer = await begin(held, parameters, call);
    return { status: getPaymentStatus(held, call.nowMs), userSubscriptionId: held.id, ...answer };
  },

  /** A subscription that waits for its money is paid at once. */
  updateSubscriptionPaymentMethod(call) {
    const { userSubscriptionId, customerPaymentMethodId } = jsonBodyOf(call.request);
    const held = requireHeld(call, userSubscriptionId);
    const method = requireMethod(call, customerPaymentMethodId);
    held.method = method;
    held.paidBy = 'card';
    if (getPaymentStatus(held, call.nowMs) === SubscriptionStatus.Started)
      return { status: PaymentUpdateStatus.Assigned };
    const outcome = outcomeOfCard(method.cardNumber ?? '');
    if (outcome === 'silence' || 'refusal' in outcome) return { status: PaymentUpdateStatus.RequiresPaymentMethod };
    if (outcome.isConfirmedByBank) return { status: PaymentUpdateStatus.RequiresAction };
    held.pay(call.nowMs);
    return { status: PaymentUpdateStatus.Succeeded };
  },

  async payForSubscriptionBilling(call) {
    const { paymentId, externalData } = jsonBodyOf(call.request);
    const held = orNotFound(
      call.household.subscriptions.find(({ id }) => id === `${paymentId}`.split('.')[0]),
      'payment',
    );
    const bill = () => billsJson(held, call).find(({ id }) => id === paymentId) ?? billsJson(held, call)[0];
    const charge = openCharge(call, held.order, (takenMs) => {
      // The first bill is that of the order, which brings the subscription.
      if (held.order.getState(takenMs) === 'DELIVERED') held.pay(takenMs);
      else held.order.settle(takenMs, true);
    });
    if (held.order.fields.paymentMethodId !== 'adyen') {
      charge.take('soon');
      return { payment: bill() };
    }
    const entered = isRecord(externalData) ? externalData : {};
    const adyenResponse = await payByAdyen(charge, enteredMethodOfAdyen(entered), call.view.origin);
    return { payment: bill(), extraParameters: { adyenResponse } };
  },
} satisfies Partial<BackOfficeHandlers>;

/** What the client needs to go on with. */
async function begin(
  held: HeldSubscription,
  parameters: Readonly<Record<string, unknown>>,
  call: Call,
): Promise<object> {
  const { order, method } = held;
  const charge = openCharge(call, order, (takenMs) => order.settle(takenMs, true));
  if (parameters.successUrl) return openCheckout(held, parameters, call, charge);
  if (parameters.returnUrl) {
    held.paidBy = 'embedded_checkout';
    return { checkoutSession: { checkout_session: charge.id } };
  }
  if (order.fields.paymentMethodId === 'spinpro') {
    held.paidBy = 'oxxo';
    return {};
  }
  const type = method?.type;
  if (type === 'boleto_bancario') {
    held.paidBy = type;
    const [bill] = billsJson(held, call);
    const { paymentLink: downloadUrl, reference } = Object(bill?.pgwAdditionalData);
    const action = { type: 'voucher', paymentMethodType: 'boletobancario', reference, downloadUrl };
    return { subscription: { resultCode: AdyenPaymentResultCode.PresentToShopper, action } };
  }
  held.paidBy = 'card';
  if (order.fields.paymentMethodId === 'adyen') {
    const isPix = type === 'choice';
    if (isPix) held.paidBy = type;
    const { Pix, Card } = AdyenPaymentMethodType;
    const entered = { type: isPix ? Pix : Card, cardNumber: method?.cardNumber ?? '' };
    const subscription = await payByAdyen(charge, entered, call.view.origin);
    return { subscription, ...(charge.settlement === 'soon' && { status: SubscriptionStatus.Started }) };
  }
  const outcome = outcomeOfCard(method?.cardNumber ?? '');
  if (outcome === 'silence') return new Promise(() => {});
  if ('refusal' in outcome) return { status: SubscriptionStatus.Error, message: outcome.refusal.message };
  charge.take(outcome.settlement);
  return { status: SubscriptionStatus.Started };
}

/** What a customer must do about a renewal that has failed: answer the bank, or bring another card. */
function duePaymentJson(held: HeldSubscription, { nowMs, paymentProvider }: Call): object | undefined {
  const { fields } = held.order;
  const isDue = [SubscriptionStatus.Pending, SubscriptionStatus.Unpaid].includes(getPaymentStatus(held, nowMs));
  if (!isDue || fields.paymentMethodId !== 'stripe' || !held.method) return undefined;
  if (!held.dueCharge?.isOpen) {
    held.dueCharge = paymentProvider.open(fields.amount, fields.product.price.currency, (takenMs) => held.pay(takenMs));
  }
  const isConfirmedByBank = 'isConfirmedByBank' in Object(outcomeOfCard(held.method.cardNumber ?? ''));
  const paymentStatus = isConfirmedByBank ? 'requires_action' : 'requires_payment_method';
  return { paymentStatus, clientSecret: held.dueCharge.secret };
}

function openCheckout(
  held: HeldSubscription,
  { successUrl, cancelUrl }: Readonly<Record<string, unknown>>,
  { view, paymentProvider }: Call,
  charge: Charge,
): object {
  held.paidBy = 'checkout';
  // The client's placeholder stands in the address as it is.
  const withSession = (url: unknown, session: string) => requireReturnUrl(url).replace(SESSION_PLACEHOLDER, session);
  const page = {
    cancelUrl: withSession(cancelUrl, held.id),
    enter({ number }: EnteredCard) {
      const outcome = outcomeOfCard(number);
      if (outcome === 'silence' || 'refusal' in outcome) return withSession(cancelUrl, held.id);
      charge.take(outcome.settlement);
      return withSession(successUrl, held.id);
    },
  };
  return { checkoutSession: { id: held.id, url: paymentProvider.pages.open(view.origin, page, view.language) } };
}
