import { readRecord } from '../../../../core/wire';
import type { Renewal } from '../loginInfo';
import { renewalFromJson } from '../loginInfo';

export const LOGIN_INFO_KEY = 'BrelkaSSOAdapter-LoginInfo';

/** What the server calls this device for one user. A sign-in without it takes another of the account's device slots. */
export interface DeviceAccount {
  readonly appId: string;
  readonly deviceId: string;
}

export interface LoginInfo extends Renewal {
  /** By user name. */
  readonly accounts: Readonly<Record<string, DeviceAccount>>;
  /** Who signed in last. */
  readonly username: string | null;
  /** Signs that user in again, without a password. */
  readonly persistCookie: string | null;
}

export const NO_LOGIN_INFO: LoginInfo = {
  accounts: {},
  username: null,
  persistCookie: null,
  owner: '',
  renewalCount: 0,
};

export function loginInfoFromJson(json: unknown): LoginInfo {
  const wire = readRecord(json, 'loginInfo');
  const accounts = Object.entries(wire.optionalRecord('accounts')?.fields ?? {}).map(([username, accountJson]) => {
    const account = readRecord(accountJson, 'loginInfo.accounts');
    return [username, { appId: account.text('appId'), deviceId: account.text('deviceId') }] as const;
  });
  return {
    accounts: Object.fromEntries(accounts),
    username: wire.optionalText('username') ?? null,
    persistCookie: wire.optionalText('persistCookie') ?? null,
    ...renewalFromJson(wire),
  };
}

/** `given` is what the server handed out with this sign-in; what it left out stays as it was. */
export function withSignIn(
  { accounts, ...last }: LoginInfo,
  owner: string,
  username: string,
  { persistCookie, appId, deviceId }: Partial<DeviceAccount> & { readonly persistCookie?: string },
): LoginInfo {
  return {
    accounts: appId && deviceId ? { ...accounts, [username]: { appId, deviceId } } : accounts,
    username,
    owner,
    renewalCount: owner === last.owner ? last.renewalCount + 1 : 0,
    // Another user's cookie would sign that one in at the next start.
    persistCookie: persistCookie ?? (username === last.username ? last.persistCookie : null),
  };
}
