import { useRef } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import { PCPolicy } from '../../../model/parental/PCPolicy';
import { PCType } from '../../../model/parental/ratings';
import type { ProfileSettings } from '../../../ui/frame/settings/useProfileSettings';
import type { WizardToggleSwitchProps } from '../../../ui/kit/controls/rows/WizardToggleSwitch';
import type { PinToggleProps } from './PinToggle';
import { PinToggle } from './PinToggle';

export interface ParentalControlToggleProps
  extends ProfileSettings,
    PinToggleProps,
    Pick<WizardToggleSwitchProps, 'message'> {
  /** Answers false to leave the switch as it is. */
  readonly mayChange?: (isOn: boolean) => Promise<boolean>;
  /** Is told what holds from now on. Without a limit, ratings lock nothing yet. */
  readonly onChanged: (isOn: boolean, isLimited: boolean) => Promise<void>;
}

export function ParentalControlToggle({ change, mayChange, onChanged, ...props }: ParentalControlToggleProps) {
  const { t } = useTranslation();
  const { isPCEnabled = false, pcRatings = {} } = props.values;
  const isLimited = PCPolicy.getInstance().type !== PCType.RatingsBased || Object.values(pcRatings).some(Boolean);

  // A second press before the first one is stored would switch it on twice.
  const isChanging = useRef(false);
  const press = async (isOn: boolean) => {
    if (isChanging.current) return;
    isChanging.current = true;
    await toggle(isOn).finally(() => {
      isChanging.current = false;
    });
  };
  const toggle = async (isOn: boolean) => {
    if ((await mayChange?.(isOn)) === false) return;
    if (await change('isPCEnabled', isOn)) await onChanged(isOn, isLimited);
  };
  return (
    <PinToggle
      {...props}
      title={t('settings.parentalControl.parentalControl')}
      value={isPCEnabled}
      onChange={(isOn) => void press(isOn)}
    />
  );
}
