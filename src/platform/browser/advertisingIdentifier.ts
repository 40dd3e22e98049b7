import { getRandomString } from '../../core/random';
import { sha1Hex } from '../../core/sha1';
import { uuidV5FromSha1 } from '../../core/uuid';
import { asyncStorage, booleanToString, stringToBoolean } from '../asyncStorage';
import type { IFAParameters } from '../nativeSystem';
import { AsyncStorageKey } from '../storageKeys';

const RANDOM_LENGTH = 32;

/** What advertisers call an identifier that the publisher has made up. */
const PUBLISHER_PROVIDED = 'ppid';

/** A page is given no identifier for advertising, so the application keeps one of its own. */
export async function getIFAParameters(): Promise<IFAParameters> {
  const [ifa, limitAdTracking] = await Promise.all([
    asyncStorage.getPersistentItem(AsyncStorageKey.IFA),
    isAdTrackingLimited(),
  ]);
  return { ifa: ifa ?? (await createIFA()), ifaType: PUBLISHER_PROVIDED, limitAdTracking };
}

export async function resetIFA(): Promise<void> {
  await createIFA();
}

export function setLimitAdTracking(isLimited: boolean): Promise<void> {
  return asyncStorage.setPersistentItem(AsyncStorageKey.LimitAdTracking, booleanToString(isLimited));
}

export async function isAdTrackingLimited(): Promise<boolean> {
  return stringToBoolean(await asyncStorage.getPersistentItem(AsyncStorageKey.LimitAdTracking));
}

/** Nothing connects a new one with the old. */
async function createIFA(): Promise<string> {
  const ifa = uuidV5FromSha1(sha1Hex(getRandomString(RANDOM_LENGTH)));
  await asyncStorage.setPersistentItem(AsyncStorageKey.IFA, ifa);
  return ifa;
}
