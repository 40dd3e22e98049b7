import { dateOf, numberOf, textOf } from '../../../../core/lenient';
import { broadcastNowMs } from '../../../../core/serverClock';
import type { WireRecord } from '../../../../core/wire';
import { readEach, readRecord } from '../../../../core/wire';
import type { OrderObject } from '../../../../model/commerce/OrderObject';
import { OrderStatus } from '../../../../model/commerce/orderTypes';
import { PaymentMethodId } from '../../../../model/commerce/paymentTypes';
import type { UserSubscriptionPaymentInfo } from '../../../../model/commerce/subscriptionPayments';
import { UserSubscriptionStatus } from '../../../../model/commerce/subscriptionTypes';
import { UserSubscriptionObject } from '../../../../model/commerce/UserSubscriptionObject';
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
  const { product, subscription, order, startTime, statusEndTime, revoked, trial, trialNow, nonRecurring } =
    wire.fields;
  const id = wire.id('id');
  const paidOrder = orderFromJson(order);
  const voucher = wire.optionalRecord('voucher');
  return new UserSubscriptionObject({
    id,
    status: statusOf(wire, paidOrder),
    startTime: dateOf(startTime)?.toISOString(),
    statusEndTime: dateOf(statusEndTime)?.toISOString(),
    orderId: wire.optionalId('orderId') ?? paidOrder.id,
    order: paidOrder,
    changeToOrderId: wire.optionalId('changeToOrderId'),
    product: productFromJson(product),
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
