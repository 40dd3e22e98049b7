import { useState } from 'react';
import { AppRoutes } from '../../core/AppRoutes';
import { Log } from '../../core/log';
import { useTranslation } from '../../i18n/useTranslation';
import type { OrderListItem } from '../../model/commerce/OrderObject';
import { OrderListItemType } from '../../model/commerce/orderTypes';
import { isBigScreen, isMobile } from '../../platform/flags';
import { dimensions } from '../../ui/foundation/dimensions';
import { useAsyncRequest } from '../../ui/foundation/hooks/useAsyncRequest';
import { useChangeEffect } from '../../ui/foundation/hooks/useChangeEffect';
import { laterDimensions } from '../../ui/foundation/laterDimensions';
import { useIsScreenFocused } from '../../ui/foundation/navigation/useIsScreenFocused';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { useNavigation } from '../../ui/frame/navigation/useNavigation';
import { FocusParent } from '../../ui/kit/focus/FocusParent';
import { useFocusParent } from '../../ui/kit/focus/useFocusParent';
import { IconType } from '../../ui/kit/icon/IconType';
import { Direction } from '../../ui/kit/input/nativeActions';
import { PaginationBar } from '../../ui/kit/lists/PaginationBar';
import { Table } from '../../ui/kit/lists/Table';
import { toastUnexpectedError } from '../../ui/kit/modal/toastUnexpectedError';
import { ListNotice } from '../browse/collection/ListNotice';
import type { OrdersPage, OrdersPageQuery } from './fetchOrders';
import { fetchOrders } from './fetchOrders';
import { OrderFilter } from './OrderFilter';
import { ALL_ORDERS } from './orderStates';
import { useOrderColumns } from './useOrderColumns';

interface Props {
  readonly first: OrdersPage;
  readonly pageSize: number;
  /** The one from whose details the viewer comes back. */
  readonly openedOrderId?: string;
}

const { buttons, margins } = dimensions;
const { rowHeight, rowSpacing, head } = laterDimensions.table;

/** Reserved for the filter above the table, and for the pages below it. */
const CONTROLS_HEIGHT = buttons.standard + margins.medium;

// The table's buttons stand at its end: an arrow from the other end would pass them by.
const BESIDE_DOWN = [Direction.Up, Direction.Left, Direction.Right];
const BESIDE_UP = [Direction.Down, Direction.Left, Direction.Right];

const styles = createStyles({
  filters: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'center', height: CONTROLS_HEIGHT },
  pages: { height: CONTROLS_HEIGHT, justifyContent: 'flex-end' },
});

/** A phone on its side has room for one alone, and would have a page for each. There the list scrolls. */
const FEWEST_ON_TOUCH = 4;

export function countFittingOrders(height: number): number {
  const room = height - 2 * CONTROLS_HEIGHT - head - rowSpacing;
  return Math.max(isBigScreen ? 1 : FEWEST_ON_TOUCH, Math.floor(room / (rowHeight + rowSpacing)));
}

export function Orders({ first, pageSize, openedOrderId }: Props) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const [onTableReady, focusTable] = useFocusParent();
  const [shown, setShown] = useState(first);
  const [wanted, setWanted] = useState<OrdersPageQuery>();
  const { data, isLoading, error } = useAsyncRequest(() => fetchOrders(wanted ?? shown.query), [wanted], {
    enabled: wanted !== undefined,
  });
  if (data && data !== shown) setShown(data);
  const { page, filter } = shown.query;
  const isElsewhere = wanted !== undefined && (wanted.page !== page || wanted.filter !== filter);
  // Rows that are read again stay meanwhile, and the focus with them.
  const isTurning = isLoading && isElsewhere;
  useChangeEffect(() => {
    if (!error) return;
    Log.error('SettingsOrdersScreen', 'Failed to get order list', error);
    // Nobody has pressed anything where the same rows are read again.
    if (isElsewhere) toastUnexpectedError();
  }, [error]);

  // After a failure the former rows stay, and with them their number.
  const query = (isLoading && wanted) || shown.query;
  const open = (changes: Partial<OrdersPageQuery>) => setWanted({ ...query, ...changes });
  useChangeEffect(() => open({ page: 1, pageSize }), [pageSize]);
  const { isScreenFocused } = useIsScreenFocused();
  useChangeEffect(() => {
    // The viewer may have paid or cancelled one.
    if (isScreenFocused) open({});
  }, [isScreenFocused]);

  const openDetails = (order: OrderListItem) =>
    navigation.navigate(AppRoutes.OrderDetails, { order, parentParams: { page, filter, orderId: order.id } });
  const columns = useOrderColumns(shown, { openDetails, openedOrderId });
  const pageCount = Math.ceil(shown.totalElements / shown.query.pageSize);
  return (
    <>
      {shown.type === OrderListItemType.Vrx8OrderBased && (
        <FocusParent trapFocus trapExitEdges={BESIDE_DOWN} onFocusTrapped={() => focusTable()} style={styles.filters}>
          <OrderFilter current={query.filter} onChoice={(filter) => open({ filter, page: 1 })} />
        </FocusParent>
      )}
      <FocusParent
        onReady={onTableReady}
        focusPriority={openedOrderId && shown === first ? 1 : undefined}
        style={{ height: head + rowSpacing + pageSize * (rowHeight + rowSpacing) }}
      >
        {shown.content.length === 0 && !isTurning ? (
          <ListNotice
            testID="list_empty"
            icon={IconType.Orders}
            title={t('settings.orders.none')}
            message={query.filter === ALL_ORDERS ? t('settings.orders.noneHint') : undefined}
          />
        ) : (
          <Table
            data={shown.content}
            page={page}
            pageSize={pageSize}
            loading={isTurning}
            tableConfig={columns}
            separator={false}
            onRowPress={isMobile ? openDetails : undefined}
          />
        )}
      </FocusParent>
      <FocusParent trapFocus trapExitEdges={BESIDE_UP} onFocusTrapped={() => focusTable()} style={styles.pages}>
        {pageCount > 1 && (
          <PaginationBar
            totalPages={pageCount}
            currentPage={query.page}
            handleChange={(chosen) => open({ page: chosen })}
          />
        )}
      </FocusParent>
    </>
  );
}
