import type { AppRoutes } from '../../../core/AppRoutes';
import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import { appConfig, PurchaseFlowType } from '../../../platform/appConfig';
import { fetchMainSubscriptionOverview } from '../../../services/subscriptions/overview';
import { clearCheckoutPaymentNavigationParams, openHome } from '../../../ui/frame/navigation/destinations';
import { useNavigation, useRouteParams } from '../../../ui/frame/navigation/useNavigation';
import { Requested } from '../../../ui/frame/settings/Requested';
import { SettingsDetails } from '../../../ui/frame/settings/SettingsDetails';
import { withPinProtection } from '../../profiles/parental/withPinProtection';
import { redeemGift } from '../vouchers/redeemGift';
import { AdditionalSubscriptions } from './AdditionalSubscriptions';
import { PurchaseMessage } from './PurchaseMessage';
import { SubscriptionTile } from './SubscriptionTile';
import { takeUpLink } from './takeUpLink';

/** The account's subscriptions, and what can be done with them. */
export const SubscriptionSettings = withPinProtection(function Subscriptions() {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const params = useRouteParams<AppRoutes.SettingsSubscriptions>();
  const { purchaseFlowType, subscriptionRedeemCodeEnabled } = mw.configuration;

  /** What a link has brought comes first: until then nobody knows what there is to tell, and nothing is sold. */
  const request = async () => {
    if (params?.checkoutDeviceToken || params?.paymentId) {
      clearCheckoutPaymentNavigationParams(navigation);
      const hasSubscribed = await takeUpLink(params);
      // Where the subscription doesn't run yet, its check leads home.
      if (hasSubscribed && params.isWayHome && mw.isInitialized) openHome(navigation);
    }
    return fetchMainSubscriptionOverview();
  };
  const gifts = subscriptionRedeemCodeEnabled
    ? [{ key: 'redeem', text: t('subscription.redeemCode'), run: redeemGift }]
    : [];
  return (
    <SettingsDetails title={t('settings.subscriptions')} testID="screen_settings_subscriptions">
      {purchaseFlowType === PurchaseFlowType.Message && <PurchaseMessage />}
      <Requested request={request} updatesOnReturn>
        {(overview, update) => (
          <>
            <SubscriptionTile overview={overview} update={update} otherActions={gifts} />
            {appConfig.additionalSubscriptionsEnabled && <AdditionalSubscriptions />}
          </>
        )}
      </Requested>
    </SettingsDetails>
  );
});
