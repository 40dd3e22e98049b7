import { textsOf } from '../../core/lenient';
import { Log } from '../../core/log';
import { asyncStorage } from '../../platform/asyncStorage';

const TAG = 'System';
const STORAGE_KEY = 'notificationsSeen';

/** Our own notification, of a new styling. It is remembered as seen among the device's. */
export const newStylingNotificationId = 'newStylingNotification';

/** Never rejects. */
export async function loadSeenIds(): Promise<string[]> {
  try {
    const ids = textsOf(JSON.parse((await asyncStorage.getVolatileItem(STORAGE_KEY)) ?? '[]'));
    Log.debug(TAG, 'loadStorageNotifications', 'Notifications loaded from storage');
    return ids;
  } catch (error) {
    Log.error(TAG, 'loadStorageNotifications', 'Notifications could not be loaded from storage', error);
    return [];
  }
}

/** Never rejects. */
export async function saveSeenIds(ids: readonly string[]): Promise<void> {
  try {
    await asyncStorage.setVolatileItem(STORAGE_KEY, JSON.stringify(ids));
    Log.debug(TAG, 'saveStorageNotifications', 'Notifications saved into storage');
  } catch (error) {
    Log.error(TAG, 'saveStorageNotifications', 'Notifications could not be saved to storage', error);
  }
}

type Notifications = readonly { readonly id: string }[];

/** Forgets on the way the ids that are no longer on the device, or the list would grow for ever. */
export async function addSeenIds(seenNow: Notifications, onDevice: Notifications): Promise<void> {
  const isCurrent = (id: string) => id === newStylingNotificationId || onDevice.some((other) => other.id === id);
  const storedIds = await loadSeenIds();
  const newIds = seenNow.map(({ id }) => id).filter((id) => !storedIds.includes(id));
  void saveSeenIds([...storedIds.filter(isCurrent), ...newIds]);
}
