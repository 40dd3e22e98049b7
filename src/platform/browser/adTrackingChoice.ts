import { asyncStorage, booleanToString, stringToBoolean } from '../asyncStorage';
import { AsyncStorageKey } from '../storageKeys';

/** Asked before each playback, which would otherwise wait for the code about the identifier. */
export async function isAdTrackingLimited(): Promise<boolean> {
  return stringToBoolean(await asyncStorage.getPersistentItem(AsyncStorageKey.LimitAdTracking));
}

export function setLimitAdTracking(isLimited: boolean): Promise<void> {
  return asyncStorage.setPersistentItem(AsyncStorageKey.LimitAdTracking, booleanToString(isLimited));
}
