import type { Configuration } from '../app/config/Configuration';
import { CredentialsType } from '../backoffice/core/sso/CredentialsType';
import type { PasswordCredentials } from '../backoffice/core/sso/credentials';
import type { ScriptedHttp } from '../platform/fake/ScriptedHttp';
import { jsonResponse } from '../platform/fake/ScriptedHttp';

export const LOGIN_INFO_KEY = 'KelvoraSSOAdapter-LoginInfo';
export const TOKEN_LIFETIME_MS = 300_000;

/** The `Environment` section that leads to the scripted provider. Every secret of the script contains "SECRET". */
export const signInEnvironment: Configuration['environment'] = {
  ApplicationStateChangeDelay: 0,
  NetworkConnectionStateChangeDelay: 0,
  BOType: 'Vrx8',
  BOURL: 'http://bo.test',
  Tenant: 'tenant',
  SSOType: 'Kelvora',
  SSOURL: 'http://sso.test',
  SSOClientId: 'client',
  SSOClientPassword: 'client-SECRET',
};

/** What a sign-in at the scripted provider reads of the settings. */
export const signInSettings = { environment: signInEnvironment, customerIdClaim: 'accountId' };

export function passwordCredentials(username = 'ada', password = 'password-SECRET'): PasswordCredentials {
  return { type: CredentialsType.Password, username, password };
}

export function tokenResponse(fields: Readonly<Record<string, unknown>>) {
  return jsonResponse({ token_type: 'Bearer', expires_in: TOKEN_LIFETIME_MS / 1000, ...fields });
}

/** A provider that accepts anybody as the customer "c1", and numbers its tokens from 1. */
export function scriptSignIn(http: ScriptedHttp): void {
  let count = 0;
  const url = signInEnvironment.SSOURL;
  const endpoints = {
    token_endpoint: `${url}/token`,
    userinfo_endpoint: `${url}/userinfo`,
    device_authorization_endpoint: `${url}/device`,
    end_session_endpoint: `${url}/logout`,
  };
  http
    .on('/.well-known/openid-configuration', jsonResponse(endpoints))
    .on('/token', () =>
      tokenResponse({ access_token: `SECRET-a${++count}`, refresh_token: `SECRET-r${count}`, country_code: 'IL' }),
    )
    .on('/userinfo', jsonResponse({ accountId: 'c1', username: 'ada', accountGroups: ['staff', 'beta'] }))
    .on('/logout', jsonResponse({}));
}
