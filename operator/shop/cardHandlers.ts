import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import { RemovePaymentMethodsErrors, Vrx8ErrorCode } from '../../src/backoffice/json/protocol/errorCodes';
import type { BackOfficeHandlers, Call } from '../backOffice/call';
import { enteredCardOfAdyen, refusalJson } from '../paymentProvider/adyenPayments';
import { outcomeOfCard } from '../paymentProvider/cards';
import type { EnteredCard } from '../paymentProvider/hostedPages';
import { isLoopback } from '../server/foreignPages';
import { orNotFound, Refusal } from '../server/jsonReply';
import { isRecord, jsonBodyOf, requireText } from '../server/request';
import type { StoredMethod } from './storedMethods';
import { storedCardOf, storedMethodJson } from './storedMethods';

/** As the card page's own back office counts them. */
const HYP_CARD_REFUSED = 6;

export const cardHandlers = {
  getCustomerPaymentMethods({ request: { query }, household }) {
    const [system, type] = [query.get('paymentSystem'), query.get('type')];
    return household.paymentMethods
      .filter((method) => method.paymentSystem === system && (!type || method.type === type))
      .map(storedMethodJson);
  },

  addCustomerPaymentMethod({ request, household, paymentProvider }) {
    const { paymentSystem, type, externalData } = jsonBodyOf(request);
    const system = requireText(paymentSystem, 'paymentSystem');
    const data = isRecord(externalData) ? externalData : {};
    if (type !== 'card') {
      const method = { type: requireText(type, 'type'), paymentSystem: system, externalData: data };
      const account = type === 'paypal' && {
        externalId: 'paypal',
        displayData: { type, shopperEmail: household.account.email },
      };
      return { customerPaymentMethod: storedMethodJson(household.addPaymentMethod({ ...method, ...account })) };
    }
    const card =
      system === 'adyen' ? enteredCardOfAdyen(data) : orNotFound(paymentProvider.findToken(data.token), 'token');
    const outcome = outcomeOfCard(card.number);
    if (outcome !== 'silence' && 'refusal' in outcome) {
      const errors = [{ errorCode: Vrx8ErrorCode.AdyenException, adyenResponse: refusalJson(outcome.refusal) }];
      throw new Refusal(HttpStatus.BadRequest, 'The card is refused', undefined, { errors, statusCode: undefined });
    }
    const returnUrl = data.returnUrl ? requireReturnUrl(data.returnUrl) : undefined;
    const stored = household.addPaymentMethod({ ...storedCardOf(system, card), returnUrl });
    // The first payment confirms it.
    if (stored.type === 'maestro') stored.externalId = undefined;
    return { customerPaymentMethod: storedMethodJson(stored) };
  },

  getCustomerPaymentMethod: (call, { paymentMethodId }) => storedMethodJson(requireMethod(call, paymentMethodId)),

  deleteCustomerPaymentMethod(call, { paymentMethodId }) {
    const method = requireMethod(call, paymentMethodId);
    if (call.household.subscriptions.some((held) => held.method === method && held.isRunning(call.nowMs))) {
      const reason = RemovePaymentMethodsErrors.ActiveSubscription;
      throw new Refusal(HttpStatus.Conflict, 'It pays for a subscription', reason);
    }
    call.household.paymentMethods.splice(call.household.paymentMethods.indexOf(method), 1);
  },

  /** The page ends at one of three addresses of the application. */
  getHypAddCustomerPaymentMethodUrl({ request: { query }, household, paymentProvider, view }) {
    const prefix = requireReturnUrl(query.get('returnUrlPrefix'));
    const page = {
      cancelUrl: `${prefix}/cancel`,
      enter(card: EnteredCard) {
        if ('refusal' in Object(outcomeOfCard(card.number))) {
          return { url: `${prefix}/error?errorCode=${HYP_CARD_REFUSED}` };
        }
        const { id } = household.addPaymentMethod(storedCardOf('hyp', card));
        return { url: `${prefix}/success?customerPaymentMethodId=${id}` };
      },
    };
    return { url: paymentProvider.pages.open(view.origin, page, query.get('language') === 'he' ? 'he' : 'en') };
  },
} satisfies Partial<BackOfficeHandlers>;

/** The provider sends browsers there, so it may only be a page on this machine. */
export function requireReturnUrl(value: unknown): string {
  const url = requireText(value, 'the return address');
  if (!isLoopback(url)) throw new Refusal(HttpStatus.BadRequest, 'Only pages on loopback are returned to');
  return url;
}

export function requireMethod({ household }: Call, id: unknown): StoredMethod {
  return orNotFound(
    household.paymentMethods.find((method) => `${method.id}` === `${id}`),
    'means of payment',
  );
}
