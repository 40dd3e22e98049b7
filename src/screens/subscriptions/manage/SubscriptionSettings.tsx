import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import { appConfig, PurchaseFlowType } from '../../../platform/appConfig';
import { fetchMainSubscriptionOverview } from '../../../services/subscriptions/overview';
import { Requested } from '../../../ui/frame/settings/Requested';
import { SettingsDetails } from '../../../ui/frame/settings/SettingsDetails';
import { withPinProtection } from '../../profiles/parental/withPinProtection';
import { redeemGift } from '../vouchers/redeemGift';
import { AdditionalSubscriptions } from './AdditionalSubscriptions';
import { PurchaseMessage } from './PurchaseMessage';
import { ActionButtons, SubscriptionTile } from './SubscriptionTile';

/** The account's subscriptions, and what can be done with them. */
export const SubscriptionSettings = withPinProtection(function Subscriptions() {
  const { t } = useTranslation();
  const { purchaseFlowType, subscriptionRedeemCodeEnabled } = mw.configuration;
  const gift = { key: 'redeem', text: t('subscription.redeemCode'), run: redeemGift };
  return (
    <SettingsDetails title={t('settings.subscriptions')} testID="screen_settings_subscriptions">
      {purchaseFlowType === PurchaseFlowType.Message && <PurchaseMessage />}
      <Requested request={fetchMainSubscriptionOverview}>
        {(overview, update) => (
          <>
            <SubscriptionTile overview={overview} update={update} />
            {subscriptionRedeemCodeEnabled && <ActionButtons actions={[gift]} facts={overview} update={update} />}
            {appConfig.additionalSubscriptionsEnabled && <AdditionalSubscriptions />}
          </>
        )}
      </Requested>
    </SettingsDetails>
  );
});
