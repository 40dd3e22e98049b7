import { SubscriptionChangeErrors } from '../../src/backoffice/json/protocol/errorCodes';
import type { Call } from '../backOffice/call';
import { outcomeOfCard } from '../paymentProvider/cards';
import type { HeldSubscription } from './HeldSubscription';
import { refusedChange } from './prorations';

/** Their customers pay it by themselves, as a bill, which is listed a moment late. */
const BILLED_SYSTEMS: readonly string[] = ['adyen', 'yuno'];
const LISTED_AFTER_MS = 700;

/** Others take it from the card, which may be refused, or for which the bank may want to be asked. */
export function payUpgrade({ paymentProvider, nowMs }: Call, held: HeldSubscription, amount: number): void {
  if (amount <= 0) return;
  const { paymentMethodId, currency } = held.getOrder(nowMs).fields;
  const isBilled = BILLED_SYSTEMS.includes(paymentMethodId);
  const listedMs = nowMs + (isBilled ? LISTED_AFTER_MS : 0);
  const bill = { id: `${held.id}.upgrade.${nowMs}`, amount, fromMs: nowMs, listedMs, isPaid: false };
  if (!isBilled) {
    const outcome = outcomeOfCard(held.method?.cardNumber ?? '4242424242424242');
    if (outcome === 'silence' || 'refusal' in outcome) throw refusedChange(SubscriptionChangeErrors.UpgradeError);
    bill.isPaid = paymentMethodId !== 'stripe' || !outcome.isConfirmedByBank;
    if (!bill.isPaid) {
      held.dueCharge = paymentProvider.open(amount, currency, () => {
        bill.isPaid = true;
      });
    }
  }
  held.upgradeBill = bill;
}
