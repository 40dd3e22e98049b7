import { boProxy } from '../../backoffice/core/boProxy';
import { MWError } from '../../core/errors';
import { Log } from '../../core/log';
import { MINUTE_MS, SECOND_MS } from '../../core/time';
import { delay } from '../../core/timers';
import { findCurrentBillingSubscriptionPayment } from '../../model/commerce/billingPayments';
import { OrderStatus, PaymentStatus } from '../../model/commerce/orderTypes';
import { PaymentError } from '../../model/commerce/PaymentError';
import { SubscriptionStatus } from '../../model/commerce/subscriptionTypes';
import type { UserSubscriptionObject } from '../../model/commerce/UserSubscriptionObject';
import { judgeFailure } from '../payment/judgeFailure';
import { cancelUnpaidSubscription } from './purchases';
import { getUserSubscriptionsWithPaymentInfoById } from './userSubscriptions';

const CHECK_EVERY_MS = 10 * SECOND_MS;
const LONGEST_PAYMENT_MS = 30 * SECOND_MS;
const LONGEST_ACTIVATION_MS = 2 * MINUTE_MS;

/** By then most cards are charged. Who looks sooner sees the viewer wait for the next look, ten seconds on. */
export const CHARGED_MS = 1.5 * SECOND_MS;

/** Nothing has failed: it may still be activated. */
export class SubscriptionActivationCheckTimeoutError extends Error {
  override readonly name = 'SubscriptionActivationCheckTimeoutError';

  constructor() {
    super('User subscription activation check has timed out');
  }
}

/**
 * Waits until a subscription that has just been bought is paid and lets the account watch. Of what a provider's own page
 * has taken, the back office may hear later.
 */
export async function waitForActivation(id: string, isPaidElsewhere = false): Promise<UserSubscriptionObject> {
  const startMs = Date.now();
  for (let isPaid = false; ; ) {
    try {
      isPaid ||= await isCurrentPeriodPaid(id, isPaidElsewhere);
      const held = isPaid ? await getUserSubscriptionsWithPaymentInfoById(id) : undefined;
      if (held?.isCancelled()) throw new Error(`User subscription ${id} has been canceled`);
      if (held && !held.isSuspended()) return held;
    } catch (error) {
      if (error instanceof PaymentError) await takeBack(id);
      // After an outage, or an answer that says nothing, the next one tells.
      if (!(error instanceof MWError) || judgeFailure(error) !== 'unknown') throw error;
    }
    const isLate = Date.now() - startMs > (isPaid ? LONGEST_ACTIVATION_MS : LONGEST_PAYMENT_MS);
    if (isLate) throw new SubscriptionActivationCheckTimeoutError();
    await delay(CHECK_EVERY_MS);
  }
}

/** No while the money is under way. */
async function isCurrentPeriodPaid(userSubscriptionId: string, isPaidElsewhere: boolean): Promise<boolean> {
  const payments = await boProxy.bo.getSubscriptionPayments({ userSubscriptionId });
  const payment = findCurrentBillingSubscriptionPayment(payments);
  // It may only be listed later.
  if (!payment) return false;
  if (payment.status === PaymentStatus.Success) return true;
  if ([PaymentStatus.PendingAuthorization, PaymentStatus.InProgress].includes(payment.status)) return false;
  const isOpen = payment.status === PaymentStatus.Pending;
  if (isOpen && (isPaidElsewhere || !(await isRefused(userSubscriptionId)))) return false;
  throw new PaymentError(`Payment ${payment.id} failed or was canceled by the user`, payment);
}

/** An open bill doesn't tell: it may be late to show the payment, or wait for another one after a refusal. */
async function isRefused(userSubscriptionId: string): Promise<boolean> {
  const { order, paymentInfo } = await getUserSubscriptionsWithPaymentInfoById(userSubscriptionId);
  const isOver = order.orderStatus === OrderStatus.PaymentFailed || order.orderStatus === OrderStatus.Canceled;
  return isOver || paymentInfo?.status === SubscriptionStatus.Error;
}

/** Never rejects. */
async function takeBack(userSubscriptionId: string): Promise<void> {
  try {
    const payments = await boProxy.bo.getSubscriptionPayments({ userSubscriptionId });
    if (payments.some(({ status }) => status === PaymentStatus.Success)) return;
    await cancelUnpaidSubscription(await getUserSubscriptionsWithPaymentInfoById(userSubscriptionId));
  } catch (error) {
    Log.error('ActivationWait', 'cancelUnpaidUserSubscription: error canceling user subscription:', error);
  }
}
