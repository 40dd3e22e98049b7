import { useState } from 'react';
import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import { hasNoPin } from '../../../model/account/hasNoPin';
import { PinProtectionLevel } from '../../../model/account/profile';
import { useCurrentProfile } from '../../../ui/foundation/mwHooks/useCurrentProfile';
import { SettingsDetails } from '../../../ui/frame/settings/SettingsDetails';
import { useProfileSettings } from '../../../ui/frame/settings/useProfileSettings';
import { WizardButton } from '../../../ui/kit/controls/rows/WizardButton';
import { IconType } from '../../../ui/kit/icon/IconType';
import { ProfileLockToggle } from '../../profiles/edit/ProfileLockToggle';
import { withPinProtection } from '../../profiles/parental/withPinProtection';
import { CreatePinPopup } from '../../profiles/pin/CreatePinPopup';
import { storePin } from '../../profiles/pin/storePin';

export const PinSettings = withPinProtection(function PinSettings() {
  const { t } = useTranslation();
  const settings = useProfileSettings();
  const [isChoosing, setIsChoosing] = useState(false);
  const hasPin = !hasNoPin(settings.values);
  // One that opens the whole account is its owner's.
  const isOwner = useCurrentProfile()?.isMain || mw.configuration.pinProtectionLevel === PinProtectionLevel.Profile;
  const store = (pin: string) => storePin(mw.customer.getCurrentProfile(), pin);
  const close = () => setIsChoosing(false);
  return (
    <SettingsDetails
      title={t('settings.myPin')}
      testID="screen_settings_pin"
      icon={IconType.PinBig}
      barText={t('settings.pinSettings')}
    >
      {isOwner && (
        <WizardButton
          description={t(hasPin ? 'settings.pinCreated' : 'settings.pinNotSet')}
          label={t(hasPin ? 'settings.changePIN' : 'settings.setPinTitle')}
          testID="button_change_pin"
          onPress={() => setIsChoosing(true)}
        />
      )}
      <ProfileLockToggle {...settings} onCreatePin={store} />
      <CreatePinPopup
        visible={isChoosing}
        withSuccessPopup
        title={t(hasPin ? 'settings.enterNewPin' : 'settings.setPinTitle')}
        onCreatePin={async (pin) => {
          await store(pin);
          close();
        }}
        onCancel={close}
      />
    </SettingsDetails>
  );
});
