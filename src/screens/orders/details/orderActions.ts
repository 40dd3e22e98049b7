import { mw } from '../../../core/mw';
import type { OrderObject } from '../../../model/commerce/OrderObject';
import { OrderStatus } from '../../../model/commerce/orderTypes';
import { PaymentMethodId } from '../../../model/commerce/paymentTypes';
import { isAnyBrowser, isMobile } from '../../../platform/flags';
import { cancelUnpaidSubscription } from '../../../services/subscriptions/purchases';
import { isOxxoUnpaidOrder } from '../../../services/subscriptions/statusCheck';
import { getUserSubscriptionById } from '../../../services/subscriptions/userSubscriptions';

const CANCELLABLE: readonly PaymentMethodId[] = [PaymentMethodId.Stripe, PaymentMethodId.SpinPro];
const REPAYABLE: readonly PaymentMethodId[] = [PaymentMethodId.Stripe, PaymentMethodId.Adyen];

export function shouldDisplayCancelButton({ orderStatus, paymentMethodId }: OrderObject): boolean {
  return isAnyBrowser && orderStatus === OrderStatus.Unpaid && CANCELLABLE.includes(paymentMethodId);
}

/** Only subscriptions are paid at a till. */
export function shouldDisplayOxxoReceiptButton(order: OrderObject): boolean {
  return (isAnyBrowser || isMobile) && Boolean(order.userSubscriptionId) && isOxxoUnpaidOrder(order);
}

export function shouldDisplayPayAgainButton({ orderStatus, paymentMethodId }: OrderObject): boolean {
  const isCurrent = paymentMethodId === mw.payment.paymentMethod?.id;
  return orderStatus === OrderStatus.PaymentFailed && isCurrent && REPAYABLE.includes(paymentMethodId);
}

/** With the subscription that waits for it, if any. */
export async function cancelOrder({ id, userSubscriptionId }: OrderObject): Promise<void> {
  if (!userSubscriptionId) return mw.catalog.cancelOrder(id);
  await cancelUnpaidSubscription(await getUserSubscriptionById(userSubscriptionId));
}
