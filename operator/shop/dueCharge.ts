import type { Call } from '../backOffice/call';
import type { Charge } from '../paymentProvider/Charge';
import { outcomeOfCard } from '../paymentProvider/cards';
import { getPaymentStatus } from './bills';
import type { HeldSubscription } from './HeldSubscription';
import { openCharge } from './openCharge';
import { PurchaseStatus } from './statuses';

const { Pending, Unpaid, CreationIncomplete } = PurchaseStatus;

/** What a customer must do about a payment by card: answer the bank, or bring another card. */
export function duePaymentJson(held: HeldSubscription, call: Call): object | undefined {
  const { paymentMethodId } = held.getOrder(call.nowMs).fields;
  const isDue = [Pending, Unpaid, CreationIncomplete].includes(getPaymentStatus(held, call.nowMs));
  if (!isDue || paymentMethodId !== 'stripe' || !held.method) return undefined;
  if (!held.dueCharge?.isOpen) held.dueCharge = openDueCharge(held, call);
  const { isRefused, secret: clientSecret } = held.dueCharge;
  const isConfirmedByBank = 'isConfirmedByBank' in Object(outcomeOfCard(held.method.cardNumber ?? ''));
  return {
    paymentStatus: isConfirmedByBank && !isRefused ? 'requires_action' : 'requires_payment_method',
    clientSecret,
  };
}

function openDueCharge(held: HeldSubscription, call: Call): Charge {
  const order = held.getOrder(call.nowMs);
  const { amount, currency } = order.fields;
  if (order.getState(call.nowMs) !== 'DELIVERED') {
    return openCharge(call, order, (takenMs) => order.settle(takenMs, true));
  }
  return call.paymentProvider.open(amount, currency, (takenMs) => held.pay(takenMs));
}
