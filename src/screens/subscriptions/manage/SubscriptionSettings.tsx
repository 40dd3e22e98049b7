import { useTranslation } from '../../../i18n/useTranslation';
import { fetchMainSubscriptionOverview } from '../../../services/subscriptions/overview';
import { Requested } from '../../../ui/frame/settings/Requested';
import { SettingsDetails } from '../../../ui/frame/settings/SettingsDetails';
import { withPinProtection } from '../../profiles/parental/withPinProtection';
import { MainSubscription } from './MainSubscription';

/** The account's subscription, and what can be done with it. */
export const SubscriptionSettings = withPinProtection(function Subscriptions() {
  const { t } = useTranslation();
  return (
    <SettingsDetails title={t('settings.subscriptions')} testID="screen_settings_subscriptions">
      <Requested request={fetchMainSubscriptionOverview}>{(first) => <MainSubscription first={first} />}</Requested>
    </SettingsDetails>
  );
});
