import type Provider from 'oidc-provider';
import { HttpStatus } from '../../src/backoffice/core/wire/http';
import type { Account } from '../accounts';
import { findAccountByCredentials } from '../accounts';
import { CLIENT_ID } from '../deployment';

export const DEVICE_CODE_GRANT = 'urn:ietf:params:oauth:grant-type:device_code';

/** Every sign-in gets all of it: a device asks its code for "openid" alone, and later renews with both. */
export const FULL_SCOPE = 'openid profile';

/** Answers the id under which all the tokens of this sign-in are issued. */
export function saveGrant(provider: Provider, account: Account): Promise<string> {
  const grant = new provider.Grant({ accountId: account.id, clientId: CLIENT_ID });
  grant.addOIDCScope(FULL_SCOPE);
  return grant.save();
}

export function registerPasswordGrant(provider: Provider): void {
  provider.registerGrantType<{ username?: string; password?: string }>(
    'password',
    async (context) => {
      const { client, params } = context.oidc;
      const account = findAccountByCredentials(params.username, params.password);
      if (!account) {
        // Not the standard's 400: with that status the platform's clients read "invalid_grant" as a lapsed sign-in.
        context.status = HttpStatus.Unauthorized;
        context.body = { error: 'invalid_grant', error_description: 'wrong user name or password' };
        return;
      }

      const grantId = await saveGrant(provider, account);
      const facts = { accountId: account.id, client, grantId, gty: 'password', scope: FULL_SCOPE };
      const accessToken = new provider.AccessToken(facts);
      context.body = {
        access_token: await accessToken.save(),
        token_type: accessToken.tokenType,
        expires_in: accessToken.expiration,
        refresh_token: await new provider.RefreshToken(facts).save(),
        scope: FULL_SCOPE,
      };
    },
    ['username', 'password', 'scope'],
  );
}
