import { useState } from 'react';
import type { AppRoutes } from '../../core/AppRoutes';
import { createDelegatedPromise } from '../../core/delegatedPromise';
import { useTranslation } from '../../i18n/useTranslation';
import { isBigScreen } from '../../platform/flags';
import { View } from '../../ui/foundation/elements/View';
import { defaultStyles } from '../../ui/foundation/theme/createStyles';
import { useRouteParams } from '../../ui/frame/navigation/useNavigation';
import { Requested } from '../../ui/frame/settings/Requested';
import { SettingsDetails } from '../../ui/frame/settings/SettingsDetails';
import { ZorvanVerticalScrollView } from '../../ui/kit/lists/ZorvanScrollView';
import { fetchOrders } from './fetchOrders';
import { countFittingOrders, Orders } from './Orders';
import { ALL_ORDERS } from './orderStates';

/** What the viewer has ordered, in pages that fit the screen. */
export function OrdersScreen() {
  const { t } = useTranslation();
  const [measured] = useState(() => createDelegatedPromise<number>());
  const [pageSize, setPageSize] = useState(1);
  const measure = ({ height }: { readonly height: number }) => {
    const fitting = countFittingOrders(height);
    setPageSize(fitting);
    measured.delegate.resolve(fitting);
  };
  const place = useRouteParams<AppRoutes.SettingsOrders>();
  const { page = 1, filter = ALL_ORDERS } = place ?? {};
  const requestFirst = async () => fetchOrders({ page, pageSize: await measured.promise, filter });
  const orders = (
    <Requested request={requestFirst}>
      {(first) => <Orders first={first} pageSize={pageSize} openedOrderId={place?.orderId} />}
    </Requested>
  );
  return (
    <SettingsDetails title={t('settings.orders.title')} testID="screen_settings_orders" hasOwnScroll>
      <View style={defaultStyles.flex1} onLayout={measure}>
        {isBigScreen ? orders : <ZorvanVerticalScrollView>{orders}</ZorvanVerticalScrollView>}
      </View>
    </SettingsDetails>
  );
}
