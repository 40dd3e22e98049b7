import { useUnmountEffect } from '../../ui/foundation/hooks/useUnmountEffect';
import { useOnStackBlurred } from '../../ui/foundation/navigation/useIsStackFocused';
import { useOnAppear } from '../../ui/foundation/navigation/useOnAppear';
import { lockSettings } from '../../ui/frame/settings/SettingsPinProtection';

/** Whoever comes to a list of the settings, or goes to another tab, has done with what the PIN had opened. */
export function useSettingsLock(): void {
  useOnAppear(lockSettings);
  useOnStackBlurred(lockSettings);
  // Another viewer gets new screens.
  useUnmountEffect(lockSettings);
}
