import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import { useProfileProperties } from '../../../ui/foundation/mwHooks/useProfileProperties';
import { SettingsDetails } from '../../../ui/frame/settings/SettingsDetails';
import { IconType } from '../../../ui/kit/icon/IconType';
import { PurchasePinRow } from './PurchasePinRow';
import { ReadOnlyRow } from './ReadOnlyRow';

export function CustomerSettings() {
  const { t } = useTranslation();
  const profile = useProfileProperties();
  // With parental control, purchases ask for the profile's PIN.
  const hasPurchasePin = profile?.isPCEnabled === false && mw.configuration.isPurchasePinSupported;
  return (
    <SettingsDetails
      title={t('settings.customer')}
      testID="screen_settings_customer"
      icon={IconType.CustomerBig}
      barText={t('settings.customerOptions')}
    >
      <ReadOnlyRow
        title={t('settings.customerId')}
        value={mw.customer.externalId || t('settings.customerIdNotFound')}
      />
      {hasPurchasePin && <PurchasePinRow />}
    </SettingsDetails>
  );
}
