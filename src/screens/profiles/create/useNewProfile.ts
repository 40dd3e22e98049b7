import { useState } from 'react';
import type { ProfileProperties } from '../../../model/account/profile';
import type { ProfileSettings } from '../../../ui/frame/settings/useProfileSettings';
import type { ParentalControlToggleProps } from '../edit/ParentalControlToggle';
import { tellParentalControl } from '../edit/tellParentalControl';
import type { NewProfileConfig } from './newProfileConfig';
import { setPin } from './newProfileConfig';

/** For the rows that the settings of a viewer show too. What they change is sent at the end, all at once. */
export function useNewProfile(config: NewProfileConfig): ParentalControlToggleProps {
  const [values, setValues] = useState<Partial<ProfileProperties>>(config);
  const change: ProfileSettings['change'] = async (key, value) => {
    Object.assign(config, { [key]: value });
    setValues({ ...config });
    return true;
  };
  return {
    values,
    change,
    onCreatePin: async (pin) => {
      setPin(config, pin);
      setValues({ ...config });
    },
    onChanged: tellParentalControl,
  };
}
