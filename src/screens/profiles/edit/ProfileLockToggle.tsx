import { useTranslation } from '../../../i18n/useTranslation';
import { PinState } from '../../../model/account/profile';
import type { ProfileSettings } from '../../../ui/frame/settings/useProfileSettings';
import type { PinToggleProps } from './PinToggle';
import { PinToggle } from './PinToggle';

/** Whether the profile opens only to whoever knows its PIN. */
export function ProfileLockToggle({ change, ...props }: ProfileSettings & PinToggleProps) {
  const { t } = useTranslation();
  return (
    <PinToggle
      {...props}
      withSuccessPopup
      title={t('settings.protectProfile')}
      message={t('settings.protectProfileDetails')}
      value={props.values.pinState === PinState.ProfilePinRequired}
      onChange={(isOn) => void change('pinState', isOn ? PinState.ProfilePinRequired : PinState.ProfilePinNotRequired)}
    />
  );
}
