import { useRef } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import { PCPolicy } from '../../../model/parental/PCPolicy';
import type { ProfileSettings } from '../../../ui/frame/settings/useProfileSettings';
import type { PinToggleProps } from './PinToggle';
import { PinToggle } from './PinToggle';

export interface ParentalControlToggleProps extends ProfileSettings, PinToggleProps {
  /** Answers false to leave the switch as it is. */
  readonly mayChange?: (isOn: boolean) => Promise<boolean>;
  /** Is told what holds from now on. */
  readonly onChanged: (isOn: boolean) => Promise<void>;
}

export function ParentalControlToggle({ change, mayChange, onChanged, ...props }: ParentalControlToggleProps) {
  const { t } = useTranslation();
  const { isPCEnabled = false, pcRatings = {} } = props.values;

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
    // Without a limit it would block nothing. A parent sees the strictest, and raises it.
    const systems = PCPolicy.getInstance().supportedRatingConfigurations;
    const unlimited = systems.filter(({ authority }) => !pcRatings[authority]);
    const strictest = unlimited.map(({ authority, ratings }) => [authority, ratings[0] ?? '']);
    // First, or the switch could say that a child is protected by limits that were refused.
    const needsLimits = isOn && unlimited.length > 0;
    if (needsLimits && !(await change('pcRatings', { ...pcRatings, ...Object.fromEntries(strictest) }))) return;
    if (await change('isPCEnabled', isOn)) await onChanged(isOn);
  };
  return (
    <PinToggle
      {...props}
      title={t('settings.parentalControl.parentalControl')}
      message={t('profileWizard.parentalControlDescription')}
      value={isPCEnabled}
      onChange={(isOn) => void press(isOn)}
    />
  );
}
