import { getRandomString } from '../../../core/random';
import { readRecord } from '../../../core/wire';
import type { LoginInfo } from './openid/openIdTypes';

const SIGN_IN_ID_LENGTH = 12;

/** With its place among the refresh tokens of one sign-in, by which a tab knows that another tab holds a newer one. */
export interface StoredLoginInfo extends LoginInfo {
  readonly signInId: string;
  readonly renewalCount: number;
}

export function loginInfoFromJson(json: unknown): StoredLoginInfo {
  const wire = readRecord(json, 'loginInfo');
  return {
    refreshToken: wire.text('refreshToken'),
    refreshTokenExpiration: wire.optionalNumber('refreshTokenExpiration'),
    signInId: wire.optionalText('signInId') ?? '',
    renewalCount: wire.optionalNumber('renewalCount') ?? 0,
  };
}

export function isUsable(loginInfo: LoginInfo | undefined): boolean {
  return loginInfo !== undefined && (loginInfo.refreshTokenExpiration ?? Number.POSITIVE_INFINITY) > Date.now();
}

/** Without a predecessor it begins a new sign-in. */
export function toStoredLoginInfo(loginInfo: LoginInfo, predecessor: StoredLoginInfo | undefined): StoredLoginInfo {
  return predecessor
    ? { ...loginInfo, signInId: predecessor.signInId, renewalCount: predecessor.renewalCount + 1 }
    : { ...loginInfo, signInId: getRandomString(SIGN_IN_ID_LENGTH), renewalCount: 0 };
}

/** The token of another sign-in is never taken: it may be another viewer's. */
export function newerOf(own: StoredLoginInfo, other: StoredLoginInfo | undefined): StoredLoginInfo {
  return other?.signInId === own.signInId && other.renewalCount > own.renewalCount ? other : own;
}
