import { AdyenPaymentResultCode } from '../../src/model/commerce/gateways/adyenTypes';
import type { Call } from '../backOffice/call';
import { DAY_MS } from '../catalogue/time';
import { PAYMENT_PATH } from '../paymentProvider/PaymentProvider';
import type { HeldSubscription, Period } from './HeldSubscription';
import { HeldStatus, PaymentStatus, PurchaseStatus } from './statuses';
import { storedMethodJson } from './storedMethods';

const { Active, Cancelled, GracePeriod, Suspended } = HeldStatus;

/** How long a customer may take to pay by hand. */
const HAND_PAYMENT_DAYS = { boleto_bancario: 3, oxxo: 7 } as const;

/** Of all others, this back office sends no bills. */
const BILLING_SYSTEMS: readonly string[] = ['stripe', 'adyen', 'hyp', 'yuno', 'spinpro'];

interface Bill {
  readonly status: PaymentStatus;
  readonly period: Period;
  readonly details?: object;
  readonly payUntilMs?: number;
  /** In place of the plan's price. */
  readonly upgrade?: { readonly id: string; readonly amount: number };
}

export function isBilled(held: HeldSubscription, nowMs: number): boolean {
  const { paymentMethodId, amount } = held.getOrder(nowMs).fields;
  return amount > 0 && BILLING_SYSTEMS.includes(paymentMethodId);
}

/** What was, is and will be paid for a subscription, the newest last. */
function getBills(held: HeldSubscription, { nowMs, view }: Call): Bill[] {
  const paid = held
    .getPastPeriods(nowMs)
    .reverse()
    .map((period): Bill => ({ status: PaymentStatus.Success, period }));
  const period = held.getPeriod(nowMs);
  const bills = [...paid, ...getLatestBills(held, period, nowMs, view.origin)];
  const { upgradeBill } = held;
  if (!upgradeBill || nowMs < upgradeBill.listedMs) return bills;
  const { fromMs, isPaid } = upgradeBill;
  const status = isPaid ? PaymentStatus.Success : PaymentStatus.Pending;
  const upgrade = { status, period: { startMs: fromMs, endMs: period.endMs }, upgrade: upgradeBill };
  // A plan of another length begins a new period with the upgrade, which is all that it costs.
  return [
    ...bills.filter(({ period: { startMs } }) => startMs < fromMs),
    upgrade,
    ...bills.filter(({ period: { startMs } }) => startMs > fromMs),
  ];
}

function getLatestBills(held: HeldSubscription, period: Period, nowMs: number, origin: string): Bill[] {
  const order = held.getOrder(nowMs);
  const status = held.getStatus(nowMs);
  const isDelivered = order.getState(nowMs) === 'DELIVERED';
  if (status === Active) {
    const isLast = held.isRevoked || held.getPlan(nowMs).plan.isNonRecurring;
    const next = { startMs: period.endMs, endMs: 2 * period.endMs - period.startMs };
    const paid: Bill = { status: PaymentStatus.Success, period };
    const isPaidAhead = held.getStatusEndMs(nowMs) >= next.endMs;
    return isLast
      ? [paid]
      : [paid, { status: isPaidAhead ? PaymentStatus.Success : PaymentStatus.Pending, period: next }];
  }
  if (status === GracePeriod) return [{ status: PaymentStatus.Pending, period }];
  if (isDelivered) return [{ status: status === Suspended ? PaymentStatus.Error : PaymentStatus.Success, period }];
  if (status === Cancelled) return [{ status: PaymentStatus.Error, period }];
  return [{ period, ...getFirstBill(held, nowMs, origin) }];
}

/** For an order that isn't paid yet. */
function getFirstBill(held: HeldSubscription, nowMs: number, origin: string): Omit<Bill, 'period'> {
  const order = held.getOrder(nowMs);
  const { createdMs, paymentMethodId } = order.fields;
  if (held.paidBy === 'boleto_bancario') {
    return getSlip(held, paymentMethodId, createdMs, origin);
  }
  if (held.paidBy === 'oxxo') {
    const payUntilMs = createdMs + HAND_PAYMENT_DAYS.oxxo * DAY_MS;
    return { status: PaymentStatus.InProgress, details: { reference: referenceOf(held) }, payUntilMs };
  }
  const isKnown = order.isBeingSettled(nowMs) && !order.isUnheard(nowMs);
  if (isKnown) return { status: PaymentStatus.InProgress };
  // The provider tells of a refusal that no client hears from it.
  const { isConfirmedByBank, isRefused } = order.payments.at(-1)?.charge ?? {};
  return { status: isConfirmedByBank && isRefused ? PaymentStatus.Error : PaymentStatus.Pending };
}

function referenceOf({ id }: HeldSubscription): string {
  return id.padStart(24, '7');
}

function getSlip(
  held: HeldSubscription,
  paymentMethodId: string,
  createdMs: number,
  origin: string,
): Omit<Bill, 'period'> {
  const reference = referenceOf(held);
  const paymentLink = `${origin}${PAYMENT_PATH}slip.html?${new URLSearchParams({ reference })}`;
  const slip = { resultCode: AdyenPaymentResultCode.PresentToShopper, paymentLink, reference };
  const payUntilMs = createdMs + HAND_PAYMENT_DAYS.boleto_bancario * DAY_MS;
  // That of Yuno stands in its own form.
  const details = paymentMethodId === 'yuno' ? undefined : slip;
  return { status: PaymentStatus.PendingAuthorization, details, payUntilMs };
}

export function billsJson(held: HeldSubscription, call: Call) {
  const { nowMs, household, view } = call;
  const running = held.getPeriod(nowMs);
  const time = (ms: number) => new Date(ms).toISOString();
  return getBills(held, call).map((bill) => {
    const { period, upgrade } = bill;
    const { startMs, endMs } = period;
    const id = upgrade?.id ?? `${held.id}.${Math.round(startMs / DAY_MS)}`;
    const hasSlip = id === held.slipBillId && bill.status === PaymentStatus.Pending;
    const order = held.getOrder(startMs);
    const { product, paymentMethodId, amount, currency } = order.fields;
    const { status, details, payUntilMs } = hasSlip ? getSlip(held, paymentMethodId, nowMs, view.origin) : bill;
    return {
      id,
      referenceId: order.id,
      accountId: household.account.id,
      productId: product.id,
      paymentMethodId,
      status,
      amount: upgrade?.amount ?? amount,
      discountedAmount: upgrade ? undefined : held.findVoucher(startMs)?.discountedPrice,
      currency,
      description: product.title[view.language],
      creationDate: time(Math.min(startMs, nowMs)),
      endDate: payUntilMs && time(payUntilMs),
      periodStart: time(startMs),
      periodEnd: time(endMs),
      automatic: startMs > nowMs && held.method?.type === 'card',
      attempts: 0,
      immediateUpgrade: upgrade !== undefined,
      pgwAdditionalData: details,
      userSubscription: {
        id: held.id,
        amount,
        currency,
        shopProductId: product.id,
        referenceId: order.id,
        referenceType: 'ORDER',
        paymentMethodId,
        status: getPaymentStatus(held, nowMs),
        currentPeriodStart: time(running.startMs),
        currentPeriodEnd: time(running.endMs),
        customerPaymentMethod: held.method ? storedMethodJson(held.method) : unstoredMethodJson(held, paymentMethodId),
      },
    };
  });
}

/** After a checkout only the provider knows with what was paid. */
function unstoredMethodJson({ paidBy }: HeldSubscription, paymentSystem: string): object | undefined {
  const isByHand = paidBy === 'boleto_bancario' || paidBy === 'oxxo' || paidBy === 'choice';
  return isByHand ? { id: 0, type: paidBy, paymentSystem, externalData: {} } : undefined;
}

/** How far the purchase and the payment have come, which is not the status of the subscription. */
export function getPaymentStatus(held: HeldSubscription, nowMs: number): PurchaseStatus {
  const { Started, Pending, Unpaid, CreationInProgress, CreationIncomplete } = PurchaseStatus;
  const order = held.getOrder(nowMs);
  switch (held.getStatus(nowMs)) {
    case Active:
      return held.upgradeBill?.isPaid === false && held.dueCharge?.isOpen ? Pending : Started;
    case GracePeriod:
      return Pending;
    case HeldStatus.OnHold:
      return Started;
    case Cancelled:
      return PurchaseStatus.Cancelled;
    default:
      if (order.getState(nowMs) === 'DELIVERED') return Unpaid;
      return order.isBeingSettled(nowMs) ? CreationInProgress : CreationIncomplete;
  }
}
