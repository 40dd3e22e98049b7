import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import type { OrderList, OrderListItem } from '../../model/commerce/OrderObject';
import { ALL_ORDERS } from './orderStates';

export interface OrdersPageQuery {
  /** Counted from 1. */
  readonly page: number;
  readonly pageSize: number;
  readonly filter: string;
}

/** It knows what it answers, so that rows and numbers belong together. */
export interface OrdersPage extends OrderList {
  readonly query: OrdersPageQuery;
}

export async function fetchOrders(query: OrdersPageQuery): Promise<OrdersPage> {
  const { page, pageSize: size, filter } = query;
  const orderStatus = filter === ALL_ORDERS ? undefined : filter;
  const list = await mw.catalog.getOrderList({ page, size, sort: true, orderStatus });
  // The last order of that state may just have got another one.
  if (page > 1 && list.content.length === 0) {
    const last = Math.ceil(list.totalElements / size);
    return fetchOrders({ ...query, page: Math.max(1, Math.min(last, page - 1)) });
  }
  return { ...list, content: await nameAfterMedia(list.content), query };
}

/** The shop's names of its products say little. */
async function nameAfterMedia(orders: readonly OrderListItem[]): Promise<readonly OrderListItem[]> {
  const ids = orders.flatMap(({ mediaId }) => mediaId ?? []);
  if (ids.length === 0) return orders;
  const media = await mw.catalog.getMediaByIds(ids).catch((error: unknown) => {
    Log.error('SettingsOrdersScreen', 'Orders keep the names of their products', error);
    return [];
  });
  return orders.map((order) => {
    const name = media.find(({ id }) => id === order.mediaId)?.name;
    return name ? { ...order, name } : order;
  });
}
