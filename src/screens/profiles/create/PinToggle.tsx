import { useState } from 'react';
import { hasNoPin } from '../../../model/account/profile';
import { ToggleRow } from '../../../ui/kit/controls/rows/ToggleRow';
import type { WizardToggleSwitchProps } from '../../../ui/kit/controls/rows/WizardToggleSwitch';
import { CreatePinPopup } from '../pin/CreatePinPopup';
import type { NewProfileConfig } from './newProfileConfig';
import { setPin } from './newProfileConfig';

interface Props extends Pick<WizardToggleSwitchProps, 'title' | 'message'> {
  readonly config: NewProfileConfig;
  readonly value: boolean;
  readonly onChange: (isOn: boolean) => void;
}

/** A switch that is worth nothing without a PIN: where there is none yet, it has one created first. */
export function PinToggle({ config, value, onChange, ...texts }: Props) {
  const [isCreating, setIsCreating] = useState(false);
  const toggle = () => {
    if (!value && hasNoPin(config)) setIsCreating(true);
    else onChange(!value);
  };
  const create = async (pin: string) => {
    setPin(config, pin);
    setIsCreating(false);
    onChange(true);
  };
  return (
    <>
      <ToggleRow {...texts} value={value} onPress={toggle} />
      <CreatePinPopup visible={isCreating} onCreatePin={create} onCancel={() => setIsCreating(false)} />
    </>
  );
}
