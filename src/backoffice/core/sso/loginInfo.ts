import { readRecord } from '../../../core/wire';
import type { LoginInfo } from './openid/openIdTypes';

/** With its place among the refresh tokens of one sign-in, by which a tab knows that another tab holds a newer one. */
export interface StoredLoginInfo extends LoginInfo {
  /** Of the device's storage, since this sign-in. */
  readonly owner: string;
  readonly renewalCount: number;
}

export function loginInfoFromJson(json: unknown): StoredLoginInfo {
  const wire = readRecord(json, 'loginInfo');
  return {
    refreshToken: wire.text('refreshToken'),
    refreshTokenExpiration: wire.optionalNumber('refreshTokenExpiration'),
    owner: wire.optionalText('owner') ?? '',
    renewalCount: wire.optionalNumber('renewalCount') ?? 0,
  };
}

export function isUsable(loginInfo: LoginInfo | undefined): boolean {
  return loginInfo !== undefined && (loginInfo.refreshTokenExpiration ?? Number.POSITIVE_INFINITY) > Date.now();
}

/** The token of another sign-in is never taken: it may be another viewer's. */
export function newerOf(own: StoredLoginInfo, other: StoredLoginInfo | undefined): StoredLoginInfo {
  return other?.owner === own.owner && other.renewalCount > own.renewalCount ? other : own;
}
