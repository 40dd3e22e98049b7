import type { TextKey } from '../../i18n/textKeys';
import { OrderStatus } from '../../model/commerce/orderTypes';

export const labelTitles: Readonly<Record<OrderStatus, TextKey>> = {
  [OrderStatus.Success]: 'filter.success',
  [OrderStatus.Failed]: 'filter.failed',
  [OrderStatus.Pending]: 'filter.pending',
  [OrderStatus.PaymentFailed]: 'filter.paymentFailed',
  [OrderStatus.Unpaid]: 'filter.unpaid',
  [OrderStatus.Canceled]: 'filter.canceled',
};

export const ALL_ORDERS = 'ALL';

/** By the back office's own names, which go to it as they are. */
export const SettingsOrdersFilterOptionsKeys: Readonly<Record<string, TextKey>> = {
  [ALL_ORDERS]: 'filter.all',
  DELIVERED: 'filter.success',
  DELIVERY_FAILED: 'filter.failed',
  CANCELED: 'filter.canceled',
  PAYMENT_FAILED: 'filter.paymentFailed',
  PENDING_DELIVERY: 'filter.pending',
  PROCESSING_PAYMENT: 'filter.processingPayment',
  PENDING_PAYMENT: 'filter.unpaid',
};
