import type { Call } from '../backOffice/call';
import type { Charge } from '../paymentProvider/Charge';
import type { Order } from './Order';

export function openCharge(
  { paymentProvider, nowMs }: Call,
  order: Order,
  onTaken: (takenMs: number) => void,
  amount = order.fields.amount,
): Charge {
  const { currency } = order.fields;
  const charge = paymentProvider.open(amount, currency, onTaken);
  order.payments.push({ startedMs: nowMs, charge });
  return charge;
}
