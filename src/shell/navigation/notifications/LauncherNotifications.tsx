import { useState } from 'react';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import type { NativeNotification } from '../../../platform/nativeSystem';
import { NativeNotificationEvent } from '../../../services/system/systemEvents';
import { useAsyncRequest } from '../../../ui/foundation/hooks/useAsyncRequest';
import { useServiceListener } from '../../../ui/foundation/mwHooks/useServiceListener';
import { NotificationsPanel } from './NotificationsPanel';

/** The notifications of the device. What the viewer finds here is an old one from the next time on. */
export function LauncherNotifications({ onClose }: { readonly onClose: () => void }) {
  const { data, error } = useAsyncRequest(() =>
    Promise.all([mw.system.getNativeNotifications(), mw.system.loadStorageNotifications()]),
  );
  const [changed, setChanged] = useState<readonly NativeNotification[]>();
  useServiceListener(NativeNotificationEvent.NativeNotificationsListChanged, setChanged, () => mw.system);
  if (!data && !error) return null;

  const [fetched = [], seenIds = []] = data ?? [];
  const notifications = changed ?? fetched;
  const close = () => {
    mw.system
      .markNotificationsAsSeen(notifications)
      .catch((failure: unknown) => Log.warn('NotificationsPanel', 'Could not remember what was seen', failure));
    onClose();
  };
  return (
    <NotificationsPanel
      notifications={notifications.map((one) => ({ ...one, isSeen: seenIds.includes(one.id) }))}
      onClose={close}
    />
  );
}
