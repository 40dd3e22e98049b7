import { useTranslation } from '../../i18n/useTranslation';
import { formatCurrency } from '../../i18n/wording/prices';
import type { OrderListItem } from '../../model/commerce/OrderObject';
import { OrderListItemType } from '../../model/commerce/orderTypes';
import { isPhone, isTablet } from '../../platform/flags';
import { dimensions } from '../../ui/foundation/dimensions';
import { useDateFormatter } from '../../ui/foundation/mwHooks/useDateFormat';
import { useScreenInfo } from '../../ui/foundation/navigation/useScreenInfo';
import { size } from '../../ui/foundation/scales';
import { TextType } from '../../ui/foundation/text/TextType';
import { useStyles } from '../../ui/foundation/theme/StylesUpdater';
import { ZorvanButton } from '../../ui/kit/buttons/ZorvanButton';
import type { TableColumnConfig } from '../../ui/kit/lists/table/tableColumns';
import { HeadCellType } from '../../ui/kit/lists/table/tableColumns';
import { tableStyles } from '../../ui/kit/lists/table/tableStyles';
import { ZorvanText } from '../../ui/kit/text/ZorvanText';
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
  // Of a smaller window the fixed columns would leave nothing for the names.
  const isNarrow = useScreenInfo('Orders').size.width < dimensions.canvas.width;
  const name: Column = { head: 'settings.orders.table.productName', type: Left, content: ({ row }) => row.name };
  const date: Column = {
    head: 'settings.orders.table.date',
    width: size(200, 110),
    type: Left,
    content: ({ row }) => row.creationDate && formatDate(row.creationDate),
  };
  const price: Column = {
    head: 'settings.orders.table.price',
    width: size(180, 110),
    type: Left,
    content: ({ row }) => row.price !== undefined && formatCurrency(row.price, row.currency),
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
      head: 'settings.orders.table.status',
      width: size(270, 160),
      type: Left,
      content: ({ row }) => row.status && <StatusLabel status={row.status} />,
    };
    const nameAndStatus: Column = { ...name, content: ({ row }) => <NameAndStatus order={row} /> };
    if (isPhone) return [number, nameAndStatus].map(withoutSeparator);
    if (isTablet) return [number, date, name, price, status].map(withoutSeparator);
    return isNarrow ? [name, status, button] : [number, date, name, status, button];
  }
  const number: Column = {
    width: size(100, 56),
    type: Left,
    content: ({ index }) => (page - 1) * pageSize + index + 1,
  };
  if (isPhone) return [number, name, date].map(withoutSeparator);
  if (isTablet) return [number, name, price, date].map(withoutSeparator);
  return isNarrow ? [name, price, button] : [number, name, price, date, button];
}

const withoutSeparator = (column: Column): Column => ({ ...column, noSeparator: true });

/** A phone has no room for a column of states. */
function NameAndStatus({ order: { name, status } }: { readonly order: OrderListItem }) {
  const styles = useStyles(tableStyles);
  return (
    <>
      <ZorvanText textType={TextType.TableCell} numberOfLines={1} style={styles.text}>
        {name}
      </ZorvanText>
      {status && <StatusLabel status={status} />}
    </>
  );
}
