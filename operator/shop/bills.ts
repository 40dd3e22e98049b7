import { AdyenPaymentResultCode } from '../../src/model/commerce/gateways/adyenTypes';
import { PaymentStatus } from '../../src/model/commerce/orderTypes';
import { SubscriptionStatus, UserSubscriptionStatus } from '../../src/model/commerce/subscriptionTypes';
import type { Call } from '../backOffice/call';
import { DAY_MS } from '../catalogue/time';
import { PAYMENT_PATH } from '../paymentProvider/PaymentProvider';
import type { HeldSubscription } from './HeldSubscription';
import { storedMethodJson } from './storedMethods';

const { Active, Cancelled, GracePeriod } = UserSubscriptionStatus;

/** How long a customer may take to pay by hand. */
const HAND_PAYMENT_DAYS = { boleto_bancario: 3, oxxo: 7 } as const;

interface Bill {
  readonly status: PaymentStatus;
  /** 0 is the period that runs, -1 the one before it. */
  readonly period: -1 | 0 | 1;
  readonly isAutomatic?: boolean;
  readonly details?: object;
  readonly endMs?: number;
}

/** What was, is and will be paid for a subscription. It follows from its status, so nothing is kept. */
function getBills(held: HeldSubscription, { nowMs, view }: Call): Bill[] {
  const paid: Bill = { status: PaymentStatus.Success, period: 0 };
  const status = held.getStatus(nowMs);
  if (status === Active) {
    const isLast = held.isRevoked || held.getPlan(nowMs).plan.isNonRecurring;
    return isLast
      ? [paid]
      : [paid, { status: PaymentStatus.Pending, period: 1, isAutomatic: held.method !== undefined }];
  }
  if (status === GracePeriod)
    return [
      { ...paid, period: -1 },
      { status: PaymentStatus.Pending, period: 0 },
    ];
  if (held.order.getState(nowMs) === 'DELIVERED') {
    return status === Cancelled
      ? [paid]
      : [
          { ...paid, period: -1 },
          { status: PaymentStatus.Error, period: 0 },
        ];
  }
  if (status === Cancelled) return [{ status: PaymentStatus.Error, period: 0 }];
  const reference = `${held.id}`.padStart(24, '7');
  const { createdMs } = held.order.fields;
  if (held.paidBy === 'boleto_bancario') {
    const paymentLink = `${view.origin}${PAYMENT_PATH}slip.html?${new URLSearchParams({ reference })}`;
    const details = { resultCode: AdyenPaymentResultCode.PresentToShopper, paymentLink, reference };
    const endMs = createdMs + HAND_PAYMENT_DAYS.boleto_bancario * DAY_MS;
    return [{ status: PaymentStatus.PendingAuthorization, period: 0, details, endMs }];
  }
  if (held.paidBy === 'oxxo') {
    const endMs = createdMs + HAND_PAYMENT_DAYS.oxxo * DAY_MS;
    return [{ status: PaymentStatus.InProgress, period: 0, details: { reference }, endMs }];
  }
  return [{ status: held.order.isBeingSettled(nowMs) ? PaymentStatus.InProgress : PaymentStatus.Pending, period: 0 }];
}

export function billsJson(held: HeldSubscription, call: Call) {
  const { nowMs, household } = call;
  const { product, paymentMethodId } = held.order.fields;
  const plan = held.getPlan(nowMs);
  const running = held.getPeriod(nowMs);
  const lengthMs = running.endMs - running.startMs;
  const time = (ms: number) => new Date(ms).toISOString();
  return getBills(held, call).map(({ status, period, isAutomatic = false, details, endMs }) => {
    const startMs = running.startMs + period * lengthMs;
    return {
      id: `${held.id}.${Math.round(startMs / DAY_MS)}`,
      referenceId: held.order.id,
      accountId: household.account.id,
      productId: plan.id,
      paymentMethodId,
      status,
      amount: plan.price.amount,
      discountedAmount: held.voucher?.discountedPrice,
      currency: plan.price.currency,
      description: product.title.en,
      creationDate: time(Math.min(startMs, nowMs)),
      endDate: endMs && time(endMs),
      periodStart: time(startMs),
      periodEnd: time(startMs + lengthMs),
      automatic: isAutomatic,
      attempts: 0,
      immediateUpgrade: false,
      pgwAdditionalData: details,
      userSubscription: {
        id: held.id,
        amount: plan.price.amount,
        currency: plan.price.currency,
        shopProductId: plan.id,
        referenceId: held.order.id,
        referenceType: 'ORDER',
        paymentMethodId,
        status: getPaymentStatus(held, nowMs),
        currentPeriodStart: time(running.startMs),
        currentPeriodEnd: time(running.endMs),
        customerPaymentMethod: held.method
          ? storedMethodJson(held.method)
          : paymentMethodId !== 'stripe' && paymentMethodId !== 'yuno'
            ? { id: 0, type: held.paidBy, paymentSystem: paymentMethodId, externalData: {} }
            : undefined,
      },
    };
  });
}

/** How far the purchase and the payment have come, which is not the status of the subscription. */
export function getPaymentStatus(held: HeldSubscription, nowMs: number): SubscriptionStatus {
  const { Started, Pending, Unpaid, CreationInProgress, CreationIncomplete } = SubscriptionStatus;
  switch (held.getStatus(nowMs)) {
    case Active:
      return Started;
    case GracePeriod:
      return Pending;
    case Cancelled:
      return SubscriptionStatus.Cancelled;
    default:
      if (held.order.getState(nowMs) === 'DELIVERED') return Unpaid;
      return held.order.isBeingSettled(nowMs) ? CreationInProgress : CreationIncomplete;
  }
}
