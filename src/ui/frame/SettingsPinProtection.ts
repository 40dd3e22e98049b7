import { createContext, useContext } from 'react';
import { doNothing, returnFalse } from '../../core/stableDefaults';

/** Whoever has given the PIN for one of the protected settings needn't give it for the next. */
export interface SettingsPinProtection {
  readonly isSettingsUnlocked: () => boolean;
  readonly lockSettings: () => void;
  readonly unlockSettings: () => void;
}

export const SettingsPinProtectionContext = createContext<SettingsPinProtection>({
  isSettingsUnlocked: returnFalse,
  lockSettings: doNothing,
  unlockSettings: doNothing,
});

export function useSettingsPinProtection(): SettingsPinProtection {
  return useContext(SettingsPinProtectionContext);
}
