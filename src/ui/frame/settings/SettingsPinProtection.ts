import { createContext, useContext } from 'react';
import { doNothing, returnFalse } from '../../../core/stableDefaults';

/** Whoever has given the PIN for one of the protected parts needn't give it for the next. */
export interface SettingsPinProtection {
  readonly isSettingsUnlocked: (route: string) => boolean;
  readonly lockSettings: () => void;
  /** The return from a payment page opens only the parts to which such a page returns. */
  readonly unlockSettings: (by: 'pin' | 'checkout') => void;
}

export const SettingsPinProtectionContext = createContext<SettingsPinProtection>({
  isSettingsUnlocked: returnFalse,
  lockSettings: doNothing,
  unlockSettings: doNothing,
});

export function useSettingsPinProtection(): SettingsPinProtection {
  return useContext(SettingsPinProtectionContext);
}
