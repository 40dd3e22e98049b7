import { boProxy } from '../../../backoffice/core/boProxy';
import type { AppRoutes } from '../../../core/AppRoutes';
import { MWError, notSupported } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import {
  createYunoPaymentMethod,
  isNonRecurringPaymentMethodType,
} from '../../../model/commerce/CustomerPaymentMethod';
import type { OrderObject } from '../../../model/commerce/OrderObject';
import { PaymentStatus } from '../../../model/commerce/orderTypes';
import type { PlanPayment } from '../../../model/commerce/planChoice';
import type { SubscriptionStartPayment } from '../../../model/commerce/subscriptionPayments';
import { SubscriptionStatus } from '../../../model/commerce/subscriptionTypes';
import { createPaymentReturnUrl } from '../../../services/payment/checkoutReturn';
import type { PaymentTask } from '../../../services/payment/PaymentTask';
import { startSubscription } from '../../../services/subscriptions/purchases';
import {
  getUserSubscriptionPaymentInfo,
  getUserSubscriptionsWithPaymentInfoById,
} from '../../../services/subscriptions/userSubscriptions';
import { createAdyenTask } from '../payment/adyenTask';
import { getNextStepOfYuno, refusedBill } from '../payment/billingTask';

interface Plan {
  readonly payment: PlanPayment;
  /** To which a bank's page leads back. */
  readonly returnRoute: AppRoutes;
  readonly placeOrder: () => Promise<OrderObject>;
  /** See `PlanOrder.claim`. */
  readonly claimOrder: () => Promise<void>;
  readonly onSuccess: (started: SubscriptionStartPayment) => void;
  readonly onFailure: (error: unknown) => void;
}

const amountOf = ({ price, offer: { currency = '' } }: PlanPayment) => ({ amount: price, currency });

/** Starts a subscription with what is entered in Adyen's form. */
export function createAdyenPlanTask({ payment, placeOrder, claimOrder, ...plan }: Plan): PaymentTask {
  const { voucherCode } = payment;
  return createAdyenTask<SubscriptionStartPayment>({
    ...plan,
    amount: amountOf(payment),
    isPurchase: true,
    async getOrder() {
      const order = await placeOrder();
      await claimOrder();
      return order;
    },
    use: (customerPaymentMethod, order) => startSubscription({ order, customerPaymentMethod, voucherCode }),
    lookUp: findStarted,
  });
}

/** After the bank's check. */
async function findStarted({ userSubscriptionId = '' }: OrderObject): Promise<SubscriptionStartPayment> {
  const { paymentInfo } = await getUserSubscriptionsWithPaymentInfoById(userSubscriptionId);
  if (!paymentInfo) throw unexpected(`Missing payment info for user subscription ${userSubscriptionId}`);
  const { customerPaymentMethodType, status: subscriptionStatus } = paymentInfo;
  if (
    subscriptionStatus !== SubscriptionStatus.Started &&
    !isNonRecurringPaymentMethodType(customerPaymentMethodType)
  ) {
    throw unexpected(`Unexpected payment method type: ${customerPaymentMethodType}`);
  }
  return { userSubscriptionId, subscriptionStatus, customerPaymentMethodType };
}

/** Yuno's form is drawn for a subscription that waits for its first bill to be paid in it. */
export function createYunoPlanTask({ payment, returnRoute, placeOrder, claimOrder, ...plan }: Plan): PaymentTask {
  let started: SubscriptionStartPayment | undefined;
  return {
    amount: amountOf(payment),
    async open() {
      const order = await placeOrder();
      const returnUrl = await createPaymentReturnUrl(returnRoute, { checkoutOrderId: order.id });
      const customerPaymentMethod = createYunoPaymentMethod(returnUrl);
      started = await startSubscription({ order, customerPaymentMethod, voucherCode: payment.voucherCode });
      if (!started.checkoutSessionId) throw notSupported('A checkout without a session');
      return started.checkoutSessionId;
    },
    async pay(externalData) {
      if (!started) throw unexpected('Missing payment');
      // The form may have been open for long.
      await claimOrder();
      const { userSubscriptionId } = started;
      const [bill] = await boProxy.bo.getSubscriptionPayments({ userSubscriptionId });
      if (!bill) throw unexpected(`No payments for user subscription ${userSubscriptionId}`);
      const { payment: paid } = await boProxy.bo.payForSubscriptionBilling({ paymentId: bill.id, externalData });
      if (paid.status === PaymentStatus.Error || paid.status === PaymentStatus.Pending) throw refusedBill(paid);
      started = { ...started, bankSlip: paid.bankSlipInfo };
      return { yuno: { action: getNextStepOfYuno(paid) } };
    },
    async finish() {
      try {
        if (!started) throw unexpected('Missing payment');
        // It is paid, and may only be listed later.
        const { status = SubscriptionStatus.Pending } =
          (await getUserSubscriptionPaymentInfo(started.userSubscriptionId)) ?? {};
        plan.onSuccess({ ...started, subscriptionStatus: status });
      } catch (error) {
        plan.onFailure(error);
      }
    },
    abandon: plan.onFailure,
  };
}

function unexpected(message: string): MWError {
  return new MWError(MWErrorType.UnknownError, message);
}
