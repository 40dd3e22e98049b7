import { dateOf, fieldsOf, idOf, numberOf, textOf } from '../../../../core/lenient';
import { broadcastNowMs } from '../../../../core/serverClock';
import type { WireRecord } from '../../../../core/wire';
import { readEach, readRecord } from '../../../../core/wire';
import { OrderObject } from '../../../../model/commerce/OrderObject';
import { OrderStatus } from '../../../../model/commerce/orderTypes';
import { PaymentMethodId } from '../../../../model/commerce/paymentTypes';
import type { UserSubscriptionPaymentInfo } from '../../../../model/commerce/subscriptionPayments';
import { UserSubscriptionStatus } from '../../../../model/commerce/subscriptionTypes';
import { isActiveStatus, UserSubscriptionObject } from '../../../../model/commerce/UserSubscriptionObject';
import type { UserSubscriptionVoucher } from '../../../../model/commerce/vouchers/voucherTypes';
import { orderFromJson } from './OrderMapper';
import { productFromJson } from './ProductMapper';
import { findOneOf } from './readOneOf';
import { subscriptionFromJson } from './SubscriptionMapper';

export function userSubscriptionFromJson(
  json: unknown,
  infos: readonly UserSubscriptionPaymentInfo[] = [],
): UserSubscriptionObject {
  const wire = readRecord(json, 'userSubscription');
  const { product, subscription, startTime, statusEndTime, revoked, trial, trialNow, nonRecurring } = wire.fields;
  const id = wire.id('id');
  const plan = productFromJson(product);
  const order = orderOf(wire, plan.id);
  const voucher = wire.optionalRecord('voucher');
  return new UserSubscriptionObject({
    id,
    status: statusOf(wire, order),
    startTime: dateOf(startTime)?.toISOString(),
    statusEndTime: dateOf(statusEndTime)?.toISOString(),
    orderId: wire.optionalId('orderId') ?? order.id,
    order,
    changeToOrderId: wire.optionalId('changeToOrderId'),
    product: plan,
    subscription: subscriptionFromJson(subscription),
    revoked: revoked === true,
    trial: trial === true,
    trialNow: trialNow === true,
    nonRecurring: nonRecurring === true,
    voucher: voucher && userSubscriptionVoucherFromJson(voucher),
    paymentInfo: infos.find(({ userSubscriptionId }) => userSubscriptionId === id),
  });
}

export function userSubscriptionsFromJson(
  json: unknown,
  infos?: readonly UserSubscriptionPaymentInfo[],
): UserSubscriptionObject[] {
  return readEach(json ?? [], 'userSubscriptions', (item) => userSubscriptionFromJson(item, infos));
}

/**
 * What customer service has granted may have none, or one without a price, and counts as a gift: left out, it would be
 * sold a second time.
 */
function orderOf(wire: WireRecord, productId: string): OrderObject {
  const { order, startTime } = wire.fields;
  const status = userSubscriptionStatusFromJson(wire);
  if (!isActiveStatus(status) && status !== UserSubscriptionStatus.Paused) return orderFromJson(order);
  const begin = dateOf(startTime) ?? new Date(0);
  // A paid order that only lacks its date or product is no gift.
  const fields = fieldsOf(order);
  const creationDate = (dateOf(fields.creationDate) ?? begin).toISOString();
  const whole = { ...fields, creationDate, productId: idOf(fields.productId) || productId };
  const [found] = readEach([whole], 'order', orderFromJson);
  return found ?? new OrderObject('', productId, PaymentMethodId.Voucher, undefined, 0, begin, OrderStatus.Success);
}

/** One that this client doesn't know keeps its place until it ends: left out, it would be sold a second time. */
export function userSubscriptionStatusFromJson({ fields }: WireRecord): UserSubscriptionStatus {
  const status = findOneOf(fields.status, UserSubscriptionStatus);
  const endMs = dateOf(fields.statusEndTime)?.getTime() ?? 0;
  return status ?? (endMs > broadcastNowMs() ? UserSubscriptionStatus.Paused : UserSubscriptionStatus.Cancelled);
}

/** What was never paid in cash and has been given up isn't waiting for its money any more. */
function statusOf(wire: WireRecord, { paymentMethodId, orderStatus }: OrderObject): UserSubscriptionStatus {
  const status = userSubscriptionStatusFromJson(wire);
  const isGivenUp =
    wire.fields.revoked === true && paymentMethodId === PaymentMethodId.SpinPro && orderStatus === OrderStatus.Canceled;
  return isGivenUp && status === UserSubscriptionStatus.Suspended ? UserSubscriptionStatus.Cancelled : status;
}

export function userSubscriptionVoucherFromJson(voucher: WireRecord): UserSubscriptionVoucher {
  return {
    code: textOf(voucher.fields.code),
    discountedPrice: voucher.has('discountedPrice') ? numberOf(voucher.fields.discountedPrice) : undefined,
    discountedUntil: textOf(voucher.fields.discountedUntil) || undefined,
  };
}
