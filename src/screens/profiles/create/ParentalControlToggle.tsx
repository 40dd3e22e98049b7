import { useTranslation } from '../../../i18n/useTranslation';
import { guardAdults } from '../parental/guardAdults';
import type { NewProfileConfig } from './newProfileConfig';
import { PinToggle } from './PinToggle';

interface Props {
  readonly config: NewProfileConfig;
  readonly value: boolean;
  readonly onChange: (isOn: boolean) => void;
}

export function ParentalControlToggle({ onChange, ...props }: Props) {
  const { t } = useTranslation();
  const change = (isOn: boolean) => {
    onChange(isOn);
    if (isOn) void guardAdults();
  };
  return (
    <PinToggle
      {...props}
      title={t('settings.parentalControl.parentalControl')}
      message={t('profileWizard.parentalControlDescription')}
      onChange={change}
    />
  );
}
