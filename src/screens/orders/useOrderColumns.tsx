import { useTranslation } from '../../i18n/useTranslation';
import { formatCurrency } from '../../i18n/wording/prices';
import type { OrderListItem } from '../../model/commerce/OrderObject';
import { OrderListItemType } from '../../model/commerce/orderTypes';
import { isMobile } from '../../platform/flags';
import { useDateFormatter } from '../../ui/foundation/mwHooks/useDateFormat';
import { size } from '../../ui/foundation/scales';
import { ZorvanButton } from '../../ui/kit/buttons/ZorvanButton';
import type { TableColumnConfig } from '../../ui/kit/lists/table/tableColumns';
import { HeadCellType } from '../../ui/kit/lists/table/tableColumns';
import type { OrdersPage } from './fetchOrders';
import { StatusLabel } from './StatusLabel';

type Column = TableColumnConfig<OrderListItem>;

const { Left } = HeadCellType;

/** A big screen says more of each, and has a button for the rest; elsewhere the whole row is one. */
export function useOrderColumns(
  { type, query }: Pick<OrdersPage, 'type' | 'query'>,
  openDetails: (order: OrderListItem) => void,
): readonly Column[] {
  const { t } = useTranslation();
  const { formatDate } = useDateFormatter();
  const { page, pageSize } = query;
  const name: Column = { head: 'settings.orders.table.productName', type: Left, content: ({ row }) => row.name };
  const date: Column = {
    head: 'settings.orders.table.date',
    width: size(200, 110),
    type: Left,
    content: ({ row }) => row.creationDate && formatDate(row.creationDate),
  };
  const button: Column = {
    width: 240,
    content: ({ row }) => (
      <ZorvanButton text={t('common.details')} testID={`button_order_${row.id}`} onPress={() => openDetails(row)} />
    ),
  };
  if (type === OrderListItemType.Vrx8OrderBased) {
    const number: Column = {
      head: 'settings.orders.table.orderNumber',
      width: size(170, 96),
      type: Left,
      content: ({ row }) => row.id,
    };
    const status: Column = {
      head: isMobile ? undefined : 'settings.orders.table.status',
      width: size(270, 46),
      type: isMobile ? undefined : Left,
      content: ({ row }) => row.status && <StatusLabel status={row.status} isShort={isMobile} />,
    };
    return isMobile ? [number, name, status].map(withoutSeparator) : [number, date, name, status, button];
  }
  const number: Column = {
    width: size(100, 56),
    type: Left,
    content: ({ index }) => (page - 1) * pageSize + index + 1,
  };
  const price: Column = {
    head: 'payments.orderDetails.price',
    width: 180,
    type: Left,
    content: ({ row }) => row.price !== undefined && formatCurrency(row.price, row.currency),
  };
  return isMobile ? [number, name, date].map(withoutSeparator) : [number, name, price, date, button];
}

const withoutSeparator = (column: Column): Column => ({ ...column, noSeparator: true });
