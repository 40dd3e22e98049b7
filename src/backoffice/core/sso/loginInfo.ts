import type { WireRecord } from '../../../core/wire';
import { readRecord } from '../../../core/wire';
import type { LoginInfo } from './openid/openIdTypes';

/** The place among the renewals of one sign-in, by which a tab knows that another tab holds a newer one. */
export interface Renewal {
  /** Of the device's storage, since this sign-in. */
  readonly owner: string;
  readonly renewalCount: number;
}

export interface StoredLoginInfo extends LoginInfo, Renewal {}

export function loginInfoFromJson(json: unknown): StoredLoginInfo {
  const wire = readRecord(json, 'loginInfo');
  return {
    refreshToken: wire.text('refreshToken'),
    refreshTokenExpiration: wire.optionalNumber('refreshTokenExpiration'),
    ...renewalFromJson(wire),
  };
}

export function renewalFromJson(wire: WireRecord): Renewal {
  return { owner: wire.optionalText('owner') ?? '', renewalCount: wire.optionalNumber('renewalCount') ?? 0 };
}

export function isUsable(loginInfo: LoginInfo | undefined): boolean {
  return loginInfo !== undefined && (loginInfo.refreshTokenExpiration ?? Number.POSITIVE_INFINITY) > Date.now();
}

/** That of another sign-in is never taken: it may be another viewer's. */
export function newerOf<Info extends Renewal>(own: Info, other: Info | undefined): Info {
  return other?.owner === own.owner && other.renewalCount > own.renewalCount ? other : own;
}
