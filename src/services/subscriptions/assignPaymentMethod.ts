import { boProxy } from '../../backoffice/core/boProxy';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { Log } from '../../core/log';
import type { CustomerPaymentMethod } from '../../model/commerce/CustomerPaymentMethod';
import { isNonRecurringPaymentMethod } from '../../model/commerce/CustomerPaymentMethod';
import type { OrderObject } from '../../model/commerce/OrderObject';
import { PaymentStatus } from '../../model/commerce/orderTypes';
import { PaymentUpdateStatus, SubscriptionStatus } from '../../model/commerce/subscriptionTypes';
import { getUserSubscriptionsWithPaymentInfoById } from './userSubscriptions';

/** How far a subscription is with its new means of payment. */
export enum ChangePaymentMethodStatus {
  Success = 0,
  Processing = 1,
  /** The bank still wants the viewer's word. */
  RequiresAction = 2,
  Error = 3,
}

const { Success, Processing, RequiresAction } = ChangePaymentMethodStatus;

const BY_UPDATE: Readonly<Record<PaymentUpdateStatus, ChangePaymentMethodStatus>> = {
  [PaymentUpdateStatus.Assigned]: Success,
  [PaymentUpdateStatus.Succeeded]: Success,
  [PaymentUpdateStatus.Processing]: Processing,
  [PaymentUpdateStatus.RequiresAction]: RequiresAction,
  [PaymentUpdateStatus.RequiresPaymentMethod]: ChangePaymentMethodStatus.Error,
  [PaymentUpdateStatus.RequiresConfirmation]: ChangePaymentMethodStatus.Error,
};

const BY_SUBSCRIPTION: Readonly<Record<SubscriptionStatus, ChangePaymentMethodStatus>> = {
  [SubscriptionStatus.Started]: Success,
  [SubscriptionStatus.CreationInProgress]: Processing,
  [SubscriptionStatus.CreationIncomplete]: Processing,
  [SubscriptionStatus.Cancelled]: RequiresAction,
  [SubscriptionStatus.Unpaid]: RequiresAction,
  [SubscriptionStatus.Pending]: RequiresAction,
  [SubscriptionStatus.Error]: ChangePaymentMethodStatus.Error,
};

const BY_BILL: Readonly<Record<PaymentStatus, ChangePaymentMethodStatus>> = {
  [PaymentStatus.Success]: Success,
  [PaymentStatus.InProgress]: Processing,
  [PaymentStatus.Pending]: Processing,
  [PaymentStatus.PendingAuthorization]: RequiresAction,
  [PaymentStatus.Error]: ChangePaymentMethodStatus.Error,
};

interface Change {
  readonly userSubscriptionId: string;
  readonly customerPaymentMethod: CustomerPaymentMethod;
  /** Of a bill that is paid by the new means at once. */
  readonly paymentId?: string;
}

/**
 * Rejects where the subscription keeps its former means. The bill is paid only where the viewer pays each by hand: all
 * others are charged by the back office.
 */
export async function changeSubscriptionPaymentMethod({
  userSubscriptionId,
  customerPaymentMethod,
  paymentId,
}: Change): Promise<ChangePaymentMethodStatus> {
  const { id, externalData } = customerPaymentMethod;
  const answer = await boProxy.bo.updateSubscriptionPaymentMethod(userSubscriptionId, id);
  const status = refuseError(BY_UPDATE[answer], answer);
  if (!paymentId || status !== Success || !isNonRecurringPaymentMethod(customerPaymentMethod)) return status;
  if (!externalData) {
    Log.warn('ChangePaymentMethod', `Bill ${paymentId} stays open: nothing is known of customer payment method ${id}`);
    return status;
  }
  const { payment } = await boProxy.bo.payForSubscriptionBilling({ paymentId, externalData });
  if (payment.status === PaymentStatus.Error) throw failed(`Billing payment error, status: ${payment.status}`);
  return BY_BILL[payment.status];
}

/**
 * After the bank has checked the new means, which the order of the subscription has by then. Pays no bill: if one was to
 * be paid, it was that about which the bank has asked.
 */
export async function finalizeSubscriptionPaymentMethodChange({
  userSubscriptionId = '',
}: OrderObject): Promise<ChangePaymentMethodStatus> {
  const { paymentInfo } = await getUserSubscriptionsWithPaymentInfoById(userSubscriptionId);
  if (paymentInfo?.customerPaymentMethodId === undefined) {
    throw failed(`Missing payment info for user subscription ${userSubscriptionId}`);
  }
  return refuseError(BY_SUBSCRIPTION[paymentInfo.status], paymentInfo.status);
}

function refuseError(status: ChangePaymentMethodStatus, answer: string): ChangePaymentMethodStatus {
  if (status !== ChangePaymentMethodStatus.Error) return status;
  throw failed(`Error updating subscription payment method, status: ${answer}`);
}

function failed(message: string): MWError {
  return new MWError(MWErrorType.PaymentError, message);
}
