import type { PendingSubscriptionPayments } from './billingPayments';
import { OrderStatus, PaymentStatus } from './orderTypes';
import { isCheckoutPaymentSystem } from './PaymentMethod';
import { PaymentMethodId, PaymentMethodType, PaymentSystem } from './paymentTypes';
import type { UserSubscriptionPaymentInfo } from './subscriptionPayments';
import { PaymentActionType, SubscriptionStatus, UserSubscriptionStatus } from './subscriptionTypes';
import type { UserSubscriptionObject } from './UserSubscriptionObject';

/** What a subscription waits for, where that says more to the viewer than its status. */
export enum UserSubscriptionInternalStatus {
  RequiresAction = 'RequiresAction',
  RequiresPaymentMethod = 'RequiresPaymentMethod',
  Pending = 'Pending',
}

const { RequiresAction, RequiresPaymentMethod, Pending } = UserSubscriptionInternalStatus;

/** The viewer has days for these. */
const PAID_LATER: readonly unknown[] = [PaymentMethodType.BoletoBancario, PaymentMethodType.Oxxo];

const UNDER_WAY: readonly unknown[] = [
  PaymentStatus.InProgress,
  PaymentStatus.PendingAuthorization,
  PaymentStatus.Success,
];

/** Without the payments, it goes by the subscription alone. */
export function getUserSubscriptionInternalStatus(
  held: UserSubscriptionObject,
  payments: PendingSubscriptionPayments = {},
): UserSubscriptionInternalStatus | undefined {
  const { status, order, paymentInfo } = held;
  const waitsForSlip = isPaidBySlip(paymentInfo) && payments.pendingAuthorizationPayment !== undefined;
  if (waitsForSlip && status !== UserSubscriptionStatus.Active) return Pending;
  if (!held.isSuspended()) return undefined;
  if (!paymentInfo) {
    const isGivenUp = order.paymentMethodId === PaymentMethodId.Adyen && order.orderStatus === OrderStatus.Unpaid;
    return isGivenUp ? RequiresAction : undefined;
  }
  if (paymentInfo.requiredAction?.type === PaymentActionType.StripeConfirmCardPayment) return RequiresAction;
  const isStarting =
    paymentInfo.status === SubscriptionStatus.CreationInProgress ||
    (paymentInfo.status === SubscriptionStatus.Started && order.isPending());
  if (isStarting || UNDER_WAY.includes(payments.currentPayment?.status)) return Pending;
  return paymentInfo.status === SubscriptionStatus.CreationIncomplete
    ? getStatusOfIncompletePurchase(paymentInfo)
    : undefined;
}

/** The viewer has ordered it and left the provider's page, its form or its code, and has not paid there. */
export function isPurchaseLeftUnpaid(
  { order, paymentInfo }: UserSubscriptionObject,
  { currentPayment }: PendingSubscriptionPayments = {},
): boolean {
  return (
    order.orderStatus === OrderStatus.Unpaid &&
    !PAID_LATER.includes(paymentInfo?.customerPaymentMethodType) &&
    !UNDER_WAY.includes(currentPayment?.status)
  );
}

function getStatusOfIncompletePurchase(
  paymentInfo: UserSubscriptionPaymentInfo,
): UserSubscriptionInternalStatus | undefined {
  if (isPaidBySlip(paymentInfo) || paymentInfo.customerPaymentMethodType === PaymentMethodType.Oxxo) return Pending;
  if (!isCheckoutPaymentSystem(paymentInfo.paymentSystem)) return undefined;
  if (paymentInfo.customerPaymentMethodId === undefined) return Pending;
  const needsCard = paymentInfo.requiredAction?.type === PaymentActionType.StripePaymentMethodRequired;
  return needsCard ? RequiresPaymentMethod : undefined;
}

export function isPaidBySlip(paymentInfo: UserSubscriptionPaymentInfo | undefined): boolean {
  const isAdyen = paymentInfo?.paymentSystem === PaymentSystem.Adyen;
  return isAdyen && paymentInfo.customerPaymentMethodType === PaymentMethodType.BoletoBancario;
}
