import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import { PinProtectionLevel } from '../../../model/account/profile';
import { useCurrentProfile } from '../../../ui/foundation/mwHooks/useCurrentProfile';
import { SettingsDetails } from '../../../ui/frame/settings/SettingsDetails';
import { useProfileSettings } from '../../../ui/frame/settings/useProfileSettings';
import { IconType } from '../../../ui/kit/icon/IconType';
import { PinRow } from '../../profiles/edit/PinRow';
import { ProfileLockToggle } from '../../profiles/edit/ProfileLockToggle';
import { withPinProtection } from '../../profiles/parental/withPinProtection';
import { storePin } from '../../profiles/pin/storePin';

export const PinSettings = withPinProtection(function PinSettings() {
  const { t } = useTranslation();
  const settings = useProfileSettings();
  // One that opens the whole account is its owner's.
  const isOwner = useCurrentProfile()?.isMain || mw.configuration.pinProtectionLevel === PinProtectionLevel.Profile;
  const store = (pin: string) => storePin(mw.customer.getCurrentProfile(), pin);
  return (
    <SettingsDetails
      title={t('settings.myPin')}
      testID="screen_settings_pin"
      icon={IconType.PinBig}
      barText={t('settings.pinSettings')}
    >
      {isOwner && <PinRow values={settings.values} onCreatePin={store} />}
      <ProfileLockToggle {...settings} onCreatePin={store} />
    </SettingsDetails>
  );
});
