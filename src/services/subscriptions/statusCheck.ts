import type { OrderObject } from '../../model/commerce/OrderObject';
import { OrderStatus } from '../../model/commerce/orderTypes';
import type { PaymentMethod } from '../../model/commerce/PaymentMethod';
import { PaymentMethodId } from '../../model/commerce/paymentTypes';
import type { UserSubscriptionObject } from '../../model/commerce/UserSubscriptionObject';

/** The one that lets the account watch; or else, what the viewer can most easily make good. */
export function findDecidingSubscription(
  held: readonly UserSubscriptionObject[],
  methods: readonly PaymentMethod[],
): UserSubscriptionObject | undefined {
  const canBeRenewed = (candidate: UserSubscriptionObject) =>
    candidate.canBeRenewed() || (candidate.isSuspended() && candidate.nonRecurring);
  const canBePaid = ({ order }: UserSubscriptionObject) => methods.some(({ id }) => id === order.paymentMethodId);
  return (
    held.find((candidate) => candidate.isActive()) ??
    held.find((candidate) => candidate.isPaused()) ??
    held.find((candidate) => candidate.isSuspended() && isOxxoUnpaidOrder(candidate.order)) ??
    held.find((candidate) => canBeRenewed(candidate) && canBePaid(candidate)) ??
    held.find(canBeRenewed)
  );
}

/** It waits until the viewer has paid it in cash. */
export function isOxxoUnpaidOrder({
  orderStatus,
  paymentMethodId,
}: Pick<OrderObject, 'orderStatus' | 'paymentMethodId'>): boolean {
  return orderStatus === OrderStatus.Unpaid && paymentMethodId === PaymentMethodId.SpinPro;
}
