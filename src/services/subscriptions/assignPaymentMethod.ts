import { boProxy } from '../../backoffice/core/boProxy';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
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

/** Rejects where the subscription keeps its former means. */
export async function changeSubscriptionPaymentMethod(change: Change): Promise<ChangePaymentMethodStatus> {
  const { userSubscriptionId, customerPaymentMethod } = change;
  const answer = await boProxy.bo.updateSubscriptionPaymentMethod(userSubscriptionId, customerPaymentMethod.id);
  return payBillWith(change, BY_UPDATE[answer], answer);
}

/** After the bank has checked the new means, which the order of the subscription has by then. */
export async function finalizeSubscriptionPaymentMethodChange(
  { userSubscriptionId = '' }: OrderObject,
  paymentId?: string,
): Promise<ChangePaymentMethodStatus> {
  const { paymentInfo } = await getUserSubscriptionsWithPaymentInfoById(userSubscriptionId);
  const id = paymentInfo?.customerPaymentMethodId;
  const customerPaymentMethod = id === undefined ? undefined : await mw.payment.getCustomerPaymentMethodById(id);
  if (!paymentInfo || !customerPaymentMethod) {
    throw failed(`Missing payment info for user subscription ${userSubscriptionId}`);
  }
  const { status } = paymentInfo;
  return payBillWith({ userSubscriptionId, customerPaymentMethod, paymentId }, BY_SUBSCRIPTION[status], status);
}

/** Only where the viewer pays each bill by hand: all others are charged by the back office. */
async function payBillWith(
  { customerPaymentMethod, paymentId }: Change,
  status: ChangePaymentMethodStatus,
  answer: string,
): Promise<ChangePaymentMethodStatus> {
  if (status === ChangePaymentMethodStatus.Error) {
    throw failed(`Error updating subscription payment method, status: ${answer}`);
  }
  if (!paymentId || status !== Success || !isNonRecurringPaymentMethod(customerPaymentMethod)) return status;
  const { id, externalData } = customerPaymentMethod;
  if (!externalData) {
    Log.warn('ChangePaymentMethod', `Bill ${paymentId} stays open: nothing is known of customer payment method ${id}`);
    return status;
  }
  const { payment } = await boProxy.bo.payForSubscriptionBilling({ paymentId, externalData });
  if (payment.status === PaymentStatus.Error) throw failed(`Billing payment error, status: ${payment.status}`);
  return BY_BILL[payment.status];
}

function failed(message: string): MWError {
  return new MWError(MWErrorType.PaymentError, message);
}
