/*
 * Starts the payment for a subscription that has been ordered, and answers with what the client
 * needs to go on. `startSubscription` checks the order, stores the chosen method and any voucher
 * on the subscription, and `begin` opens a charge and hands it to the branch for the provider's
 * own page, an embedded form, a slip, cash or a card. Whichever branch takes the money, the order
 * is settled through the one callback given to the charge. Each branch also records how the
 * customer pays.
 */
import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import { AdyenErrorCode, AdyenPaymentMethodType } from '../../src/model/commerce/gateways/adyenTypes';
import type { Call } from '../backOffice/call';
import { refuseIfAway } from '../backOffice/call';
import { payByAdyen, presentSlip } from '../paymentProvider/adyenPayments';
import type { Charge } from '../paymentProvider/Charge';
import { outcomeOfCard } from '../paymentProvider/cards';
import type { EnteredCard } from '../paymentProvider/hostedPages';
import { Refusal } from '../server/jsonReply';
import type { JsonRecord } from '../server/request';
import { isRecord, jsonBodyOf } from '../server/request';
import { billsJson, getPaymentStatus } from './bills';
import { requireReturnUrl } from './cardHandlers';
import type { HeldSubscription, PaidBy } from './HeldSubscription';
import { openCharge } from './openCharge';
import { requireOrder } from './shopHandlers';
import { PurchaseStatus } from './statuses';
import { storedCardOf } from './storedMethods';
import { requireHeld } from './subscriptionHandlers';
import { redeem } from './vouchers';

const SESSION_PLACEHOLDER = '{CHECKOUT_SESSION_ID}';
/** Of what isn't a card. */
const ADYEN_TYPES = new Map<PaidBy, AdyenPaymentMethodType>([
  ['choice', AdyenPaymentMethodType.Pix],
  ['paypal', AdyenPaymentMethodType.PayPal],
]);

/**
 * Eleven times the same digit: one captured, then ten repeats. 11111111111 matches, 11111111112
 * doesn't.
 */
const UNISSUED_TAX_NUMBER = /^(\d)\1{10}$/;

export async function startSubscription(call: Call): Promise<object> {
  const { referenceId, customerPaymentMethodId, extraParameters, code } = jsonBodyOf(call.request);
  refuseIfAway(call);
  const order = requireOrder(call, referenceId);
  const held = requireHeld(call, order.fields.userSubscriptionId);
  if (!order.isPayable(call.nowMs)) throw new Refusal(HttpStatus.BadRequest, 'The order can’t be paid any more');
  // An id that isn't among the household's methods leaves the method undefined, and the branches
  // below have to cope with that.
  held.method = call.household.paymentMethods.find(({ id }) => id === customerPaymentMethodId);
  // Has to come before `begin`, which reads the discounted price when it opens the charge.
  if (code) held.addVoucher(redeem(`${code}`, order.fields.amount, held.createdMs));
  const answer = await begin(held, isRecord(extraParameters) ? extraParameters : {}, call);
  // The general status is worked out after `begin` has run, and a status in the answer overrides
  // it because the answer is spread last.
  return { status: getPaymentStatus(held, call.nowMs), userSubscriptionId: held.id, ...answer };
}

/** What the client needs to go on with. */
async function begin(held: HeldSubscription, parameters: JsonRecord, call: Call): Promise<object> {
  const order = held.getOrder(call.nowMs);
  const price = held.findVoucher(held.createdMs)?.discountedPrice;
  // Runs when the money is taken, which can be long after this request. It therefore reads
  // `held.method` at that time, when the checkout page may have set it.
  const onTaken = (takenMs: number) => {
    if (held.method?.type === 'maestro') held.method.externalId ??= `maestro_${held.method.id}`;
    // Nobody tells the back office what was paid on the provider's own page but the provider.
    order.settle(takenMs, !parameters.successUrl);
  };
  const charge = openCharge(call, order, onTaken, price);
  // An address for success means the provider's own page, whatever payment method the order names.
  if (parameters.successUrl) return openCheckout(held, parameters, call, charge);
  switch (order.fields.paymentMethodId) {
    case 'yuno':
      held.paidBy = 'embedded_checkout';
      charge.returnUrl = parameters.returnUrl ? requireReturnUrl(parameters.returnUrl) : undefined;
      return { checkoutSession: { checkout_session: charge.secret } };
    case 'spinpro':
      held.paidBy = 'oxxo';
      // The empty answer leaves the status to `getPaymentStatus`.
      return {};
    case 'adyen':
      return beginWithAdyen(held, parameters, call, charge);
    default:
      return payWithCard(held, charge, order.fields.paymentMethodId);
  }
}

async function beginWithAdyen(
  held: HeldSubscription,
  parameters: JsonRecord,
  call: Call,
  charge: Charge,
): Promise<object> {
  const { method } = held;
  if (method?.type === 'boleto_bancario') {
    // Checked before anything is recorded, so a refused number leaves the way of paying as it was.
    if (UNISSUED_TAX_NUMBER.test(`${method.externalData?.socialSecurityNumber}`)) {
      const errors = [{ adyenError: { errorCode: AdyenErrorCode.InvalidSocialSecurityNumber } }];
      throw new Refusal(HttpStatus.UnprocessableEntity, 'Nobody has that number', undefined, { errors });
    }
    held.paidBy = method.type;
    const [bill] = billsJson(held, call);
    return { subscription: presentSlip(bill?.pgwAdditionalData) };
  }
  // Maestro keeps its name here but has no entry in `ADYEN_TYPES`, so it is paid as a card, like
  // everything unlisted.
  held.paidBy = (['choice', 'maestro', 'paypal'] as const).find((type) => type === method?.type) ?? 'card';
  const returnUrl = parameters.returnUrl ?? method?.returnUrl;
  const entered = {
    type: ADYEN_TYPES.get(held.paidBy) ?? AdyenPaymentMethodType.Card,
    cardNumber: method?.cardNumber ?? '',
    returnUrl: returnUrl ? requireReturnUrl(returnUrl) : undefined,
  };
  const subscription = await payByAdyen(charge, entered, call.view.origin);
  // Spreading `false` adds nothing, so a status is set only for a charge that settles soon.
  return { subscription, ...(charge.settlement === 'soon' && { status: PurchaseStatus.Started }) };
}

async function payWithCard(held: HeldSubscription, charge: Charge, system: string): Promise<object> {
  held.paidBy = 'card';
  const outcome = outcomeOfCard(held.method?.cardNumber ?? '');
  // This promise never settles, so the request stays without an answer. The check also has to come
  // first, as `in` throws on a string.
  if (outcome === 'silence') return new Promise(() => {});
  if ('refusal' in outcome) return { status: PurchaseStatus.Error, message: outcome.refusal.message };
  // The charge is kept for later and not taken, since the bank has yet to agree. With other
  // systems it is taken straight away.
  if (outcome.isConfirmedByBank && system === 'stripe') {
    held.dueCharge = charge;
    return { status: PurchaseStatus.CreationIncomplete };
  }
  charge.take(outcome.settlement);
  return { status: PurchaseStatus.Started };
}

function openCheckout(
  held: HeldSubscription,
  { successUrl, cancelUrl }: JsonRecord,
  { view, household, paymentProvider }: Call,
  charge: Charge,
): object {
  held.paidBy = 'checkout';
  // The client's placeholder stands in the address as it is.
  const withSession = (url: unknown) => requireReturnUrl(url).replace(SESSION_PLACEHOLDER, held.id);
  const page = {
    amount: charge.amount,
    currency: charge.currency,
    cancelUrl: withSession(cancelUrl),
    // Called later, from the opened page. Silence or a refusal returns before anything is changed,
    // so the charge is still open afterwards.
    enter(card: EnteredCard) {
      const outcome = outcomeOfCard(card.number);
      if (outcome === 'silence') return { message: 'Your bank doesn’t answer.' };
      if ('refusal' in outcome) return outcome.refusal;
      // The card is stored before the charge is taken, because the callback reads `held.method`.
      held.method = household.addPaymentMethod(storedCardOf('stripe', card));
      held.paidBy = 'card';
      charge.take(outcome.settlement);
      return { url: withSession(successUrl) };
    },
  };
  return { checkoutSession: { id: held.id, url: paymentProvider.pages.open(view.origin, page, view.language) } };
}
