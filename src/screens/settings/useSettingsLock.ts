import { useOnStackBlurred } from '../../ui/foundation/navigation/useIsStackFocused';
import { useOnAppear } from '../../ui/foundation/navigation/useOnAppear';
import { useSettingsPinProtection } from '../../ui/frame/settings/SettingsPinProtection';

/** Whoever comes to a list of the settings, or goes to another tab, has done with what the PIN had opened. */
export function useSettingsLock(): void {
  const { lockSettings } = useSettingsPinProtection();
  useOnAppear(lockSettings);
  useOnStackBlurred(lockSettings);
}
