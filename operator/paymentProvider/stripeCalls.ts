import type { JsonRecord } from '../server/request';
import { isRecord } from '../server/request';
import type { Charge } from './Charge';
import type { CardRefusal } from './cards';
import { outcomeOfCard } from './cards';

/** The calls of the provider's own pages, which answer as its published script does. */
export async function answerStripe(path: string, charge: Charge, call: JsonRecord): Promise<object | undefined> {
  if (path === 'stripe/confirm') return confirm(charge, isRecord(call.card) ? `${call.card.number}` : '');
  if (path === 'bank-answer') return hearBank(charge, call.isApproved === true);
  return undefined;
}

async function confirm(charge: Charge, cardNumber: string): Promise<object> {
  if (!charge.isOpen) {
    return errorJson(
      { code: 'payment_intent_unexpected_state', message: 'This payment is over.' },
      'invalid_request_error',
    );
  }
  const outcome = outcomeOfCard(cardNumber);
  // Until the client gives up, or the operator ends.
  if (outcome === 'silence') return new Promise(() => {});
  if ('refusal' in outcome) return errorJson(outcome.refusal, 'card_error');
  if (outcome.isConfirmedByBank) return intentJson(charge, 'requires_action');
  charge.take(outcome.settlement);
  return intentJson(charge, 'succeeded');
}

function hearBank(charge: Charge, isApproved: boolean): object {
  if (isApproved) {
    charge.isApproved = true;
    if (!charge.isTakenWhenReported) charge.take('soon');
    return intentJson(charge, 'succeeded');
  }
  charge.isRefused = true;
  const message = 'We are unable to authenticate your payment method.';
  return errorJson({ code: 'payment_intent_authentication_failure', message }, 'invalid_request_error');
}

function intentJson({ id, secret, currency }: Charge, status: string): object {
  return {
    paymentIntent: { id, object: 'payment_intent', client_secret: secret, currency: currency.toLowerCase(), status },
  };
}

function errorJson({ code, declineCode, message }: CardRefusal, type: string): object {
  return { error: { type, code, decline_code: declineCode, message } };
}
