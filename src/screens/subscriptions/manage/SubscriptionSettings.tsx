import { useRef } from 'react';
import type { AppRoutes } from '../../../core/AppRoutes';
import { useTranslation } from '../../../i18n/useTranslation';
import { fetchMainSubscriptionOverview } from '../../../services/subscriptions/overview';
import { useRouteParams } from '../../../ui/frame/navigation/useNavigation';
import { Requested } from '../../../ui/frame/settings/Requested';
import { SettingsDetails } from '../../../ui/frame/settings/SettingsDetails';
import { withPinProtection } from '../../profiles/parental/withPinProtection';
import { MainSubscription } from './MainSubscription';
import { takeUpCheckout } from './takeUpCheckout';

/** The account's subscription, and what can be done with it. */
export const SubscriptionSettings = withPinProtection(function Subscriptions() {
  const { t } = useTranslation();
  const params = useRouteParams<AppRoutes.SettingsSubscriptions>();
  const isTakenUp = useRef(false);
  const request = async () => {
    if (!isTakenUp.current) await takeUpCheckout(params);
    isTakenUp.current = true;
    return fetchMainSubscriptionOverview();
  };
  return (
    <SettingsDetails title={t('settings.subscriptions')} testID="screen_settings_subscriptions">
      <Requested request={request}>{(first) => <MainSubscription first={first} />}</Requested>
    </SettingsDetails>
  );
});
