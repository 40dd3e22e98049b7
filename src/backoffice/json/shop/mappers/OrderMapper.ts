/*
 * Maps an order of the back office to the application's own object, and from that to an entry of
 * the order list. The entry is built from the mapped order, not from the JSON, so both show the
 * same values, and it keeps the order itself for later use.
 */
import { textOf } from '../../../../core/lenient';
import { readRecord } from '../../../../core/wire';
import type { OrderListItem } from '../../../../model/commerce/OrderObject';
import { OrderObject } from '../../../../model/commerce/OrderObject';
import { OrderListItemType, OrderStatus } from '../../../../model/commerce/orderTypes';
import { Vrx8OrderState } from '../../protocol/vocabulary';
import { mapPaymentMethodId } from './paymentMethodIds';

/**
 * Two states of the back office share Pending, so the mapping can't be turned round. A state that
 * isn't listed, or is missing, becomes Failed in orderFromJson.
 */
const ORDER_STATUSES = new Map<unknown, OrderStatus>([
  [Vrx8OrderState.PendingPayment, OrderStatus.Unpaid],
  [Vrx8OrderState.ProcessingPayment, OrderStatus.Pending],
  [Vrx8OrderState.PendingDelivery, OrderStatus.Pending],
  [Vrx8OrderState.Delivered, OrderStatus.Success],
  [Vrx8OrderState.Canceled, OrderStatus.Canceled],
  [Vrx8OrderState.PaymentFailed, OrderStatus.PaymentFailed],
]);

export function orderFromJson(json: unknown): OrderObject {
  const wire = readRecord(json, 'order');
  const { paymentMethodId, currency, orderStatus, productName } = wire.fields;
  // The arguments go by position, and neighbours such as the first two ids are read alike, so a
  // swap is easy to miss. An empty currency becomes undefined.
  return new OrderObject(
    wire.id('id'),
    wire.id('productId'),
    mapPaymentMethodId(paymentMethodId),
    textOf(currency) || undefined,
    wire.number('amount'),
    new Date(wire.timeMs('creationDate')),
    ORDER_STATUSES.get(orderStatus) ?? OrderStatus.Failed,
    textOf(productName),
    wire.optionalId('userSubscriptionId'),
    wire.optionalId('assetUid'),
  );
}

export function orderListItemFromJson(json: unknown): OrderListItem {
  const order = orderFromJson(json);
  const { id, productName, productId, price, currency, creationDate, orderStatus, mediaId } = order;
  return {
    id,
    type: OrderListItemType.Vrx8OrderBased,
    name: productName,
    productId,
    price,
    currency,
    creationDate,
    status: orderStatus,
    mediaId,
    order,
  };
}
