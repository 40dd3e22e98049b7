import { useState } from 'react';
import { Log } from '../core/log';
import { ZorvanAppStateEventType } from '../platform/platformEvents';
import { zorvanAppState } from '../platform/zorvanAppState';
import { useEventListener } from '../ui/foundation/hooks/useEventListener';
import type { SettingsPinProtection } from '../ui/frame/settings/SettingsPinProtection';
import { isCheckoutReturn } from '../ui/frame/settings/settingsRoutes';

const TAG = 'useAppSettingsPinProtection';

/** The lock of the settings, which closes when the viewer leaves the application. Nothing is drawn anew by it. */
export function useAppSettingsPinProtection(): SettingsPinProtection {
  const [protection] = useState(createProtection);
  useEventListener(
    ZorvanAppStateEventType.Change,
    (state) => state !== 'active' && protection.lockSettings(),
    zorvanAppState,
  );
  return protection;
}

function createProtection(): SettingsPinProtection {
  let key: 'pin' | 'checkout' | undefined;
  return {
    isSettingsUnlocked: (route) => key === 'pin' || (key === 'checkout' && isCheckoutReturn(route)),
    lockSettings() {
      if (key) Log.debug(TAG, 'lockSettings: enabling PIN protection for settings');
      key = undefined;
    },
    unlockSettings(by) {
      if (!key) Log.debug(TAG, 'unlockSettings: disabling PIN protection for settings');
      if (key !== 'pin') key = by;
    },
  };
}
