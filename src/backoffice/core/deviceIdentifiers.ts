import { getRandomString } from '../../core/random';
import { sha1Hex } from '../../core/sha1';
import { uuidV5FromSha1 } from '../../core/uuid';
import { DeviceManager } from '../../platform/DeviceManager';
import { deviceInfo } from '../../platform/deviceInfo';
import { isAndroid, isApple, isATV, isTizen, isWebOS } from '../../platform/flags';
import { boProxy } from './boProxy';

const RANDOM_ID_LENGTH = 16;

/** Part of ids that back offices have on record: never change one. */
function getPlatformCode(): string {
  if (isATV) return '100';
  if (isTizen) return '110';
  if (isWebOS) return '120';
  if (isAndroid) return '200';
  return isApple ? '300' : '400';
}

export function findDeviceId(): string | undefined {
  try {
    return DeviceManager.getInstance().getId();
  } catch {
    // There is none before a sign-in.
    return undefined;
  }
}

export function findIdentityId(): string | undefined {
  try {
    return boProxy.sso.getIdentity().id;
  } catch {
    // Nobody is signed in, or there is no sign-in adapter yet.
    return undefined;
  }
}

/** The same for the same value, device and account. */
export function generateSHA1DeviceId(value: string): string {
  const parts = [getPlatformCode(), deviceInfo.getManufacturer(), deviceInfo.getModel(), findIdentityId(), value];
  return sha1Hex(parts.filter(Boolean).join('_'));
}

export function generateUUID5DeviceId(value: string): string {
  return uuidV5FromSha1(generateSHA1DeviceId(value));
}

/** A new one at each call. */
export function generateSessionId(): string {
  return generateUUID5DeviceId(getRandomString(RANDOM_ID_LENGTH));
}
