import type { PendingSubscriptionPayments } from './billingPayments';
import { OrderStatus } from './orderTypes';
import { getPaymentMethod, isCheckoutPaymentSystem } from './PaymentMethod';
import { PaymentStatus } from './PaymentStatus';
import { PaymentMethodType } from './paymentTypes';
import type { UserSubscriptionPaymentInfo } from './subscriptionPayments';
import { PaymentActionType, SubscriptionStatus, UserSubscriptionStatus } from './subscriptionTypes';
import type { UserSubscriptionObject } from './UserSubscriptionObject';

/** What a subscription waits for, where that says more to the viewer than its status. */
export enum UserSubscriptionInternalStatus {
  RequiresAction = 'RequiresAction',
  RequiresPaymentMethod = 'RequiresPaymentMethod',
  /** The viewer has still to pay a slip at the bank, or a barcode at a till. */
  ToBePaid = 'ToBePaid',
  /** The money is under way. */
  Pending = 'Pending',
}

const { RequiresAction, RequiresPaymentMethod, ToBePaid, Pending } = UserSubscriptionInternalStatus;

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
  // Whoever has cancelled the order may have been cut off before the subscription was ended.
  if (order.orderStatus === OrderStatus.Canceled) return undefined;
  const isStarting =
    paymentInfo?.status === SubscriptionStatus.CreationInProgress ||
    (paymentInfo?.status === SubscriptionStatus.Started && order.isPending());
  const waitsForSlip = isPaidBySlip(paymentInfo) && payments.pendingAuthorizationPayment !== undefined;
  if (waitsForSlip && !isStarting && status !== UserSubscriptionStatus.Active) return ToBePaid;
  if (!held.isSuspended()) return undefined;
  if (!paymentInfo) {
    const isGivenUp = order.orderStatus === OrderStatus.Unpaid;
    return isGivenUp && getPaymentMethod(order.paymentMethodId).resumesFirstPayment ? RequiresAction : undefined;
  }
  if (paymentInfo.requiredAction?.type === PaymentActionType.StripeConfirmCardPayment) return RequiresAction;
  if (isStarting) return Pending;
  const isIncomplete = paymentInfo.status === SubscriptionStatus.CreationIncomplete;
  if (isIncomplete && isPaidLater(paymentInfo)) return ToBePaid;
  if (UNDER_WAY.includes(payments.currentPayment?.status)) return Pending;
  return isIncomplete ? getStatusOfIncompletePurchase(paymentInfo) : undefined;
}

function getStatusOfIncompletePurchase(
  paymentInfo: UserSubscriptionPaymentInfo,
): UserSubscriptionInternalStatus | undefined {
  if (!isCheckoutPaymentSystem(paymentInfo.paymentSystem)) return undefined;
  if (paymentInfo.customerPaymentMethodId === undefined) return Pending;
  const needsCard = paymentInfo.requiredAction?.type === PaymentActionType.StripePaymentMethodRequired;
  return needsCard ? RequiresPaymentMethod : undefined;
}

/** By a slip or a barcode. */
export function isPaidLater(paymentInfo: UserSubscriptionPaymentInfo | undefined): boolean {
  return PAID_LATER.includes(paymentInfo?.customerPaymentMethodType);
}

/** The viewer pays each bill, and nobody is charged unasked. */
export function isPaidByHand({ paymentInfo }: UserSubscriptionObject): boolean {
  return paymentInfo !== undefined && getPaymentMethod(paymentInfo.paymentSystem).isPaidByHand(paymentInfo);
}

export function isPaidBySlip(paymentInfo: UserSubscriptionPaymentInfo | undefined): boolean {
  return paymentInfo?.customerPaymentMethodType === PaymentMethodType.BoletoBancario;
}
