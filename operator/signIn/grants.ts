/*
 * Creates sign-ins and the tokens that belong to them, and teaches the provider two grant types of
 * its own. Each sign-in starts with a saved grant whose id goes into its codes and tokens, and
 * that id is what later ties them together for revocation. The code flow takes only these shared
 * facts, while the password and serial number grants go on to issue tokens. Both registrations
 * must happen before the provider receives such requests.
 */
import type Provider from 'oidc-provider';
import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import { OAuthError, OpenIdGrantType } from '../../src/backoffice/core/sso/openid/openIdTypes';
import type { AccountDirectory } from '../AccountDirectory';
import type { Account } from '../accounts';
import { CLIENT_ID } from '../deployment';
import type { JsonRecord } from '../server/request';
import type { AuthorizationSteps } from './AuthorizationSteps';
import type { SetTopBoxes } from './SetTopBoxes';

/** Every sign-in gets all of it: a device asks its code for "openid" alone, and later renews with both. */
export const FULL_SCOPE = 'openid profile';

/** Answers the id under which all the tokens of this sign-in are issued. */
export function saveGrant(provider: Provider, account: Account): Promise<string> {
  const grant = new provider.Grant({ accountId: account.id, clientId: CLIENT_ID });
  grant.addOIDCScope(FULL_SCOPE);
  return grant.save();
}

/** What all the tokens and codes of a new sign-in say. */
export async function beginSignIn(provider: Provider, account: Account, grantType: OpenIdGrantType) {
  // The client is registered when the provider is created, so a miss is a fault in the setup and
  // not in the request.
  const client = await provider.Client.find(CLIENT_ID);
  if (!client) throw new Error('The provider does not know its own client');
  const grantId = await saveGrant(provider, account);
  return { accountId: account.id, client, grantId, gty: grantType, scope: FULL_SCOPE };
}

export async function issueTokens(
  provider: Provider,
  account: Account,
  grantType: OpenIdGrantType,
): Promise<JsonRecord> {
  // Both tokens are built from the same facts and so share one grant id. Signing out compares
  // these ids, so separate calls would make the pair unusable there.
  const facts = await beginSignIn(provider, account, grantType);
  const accessToken = new provider.AccessToken(facts);
  return {
    access_token: await accessToken.save(),
    token_type: accessToken.tokenType,
    expires_in: accessToken.expiration,
    refresh_token: await new provider.RefreshToken(facts).save(),
    scope: FULL_SCOPE,
  };
}

/**
 * The list at the end names the parameters that the provider reads for this grant. A field left
 * out of it would not appear in `context.oidc.params`.
 */
export function registerPasswordGrant(provider: Provider, accounts: AccountDirectory, steps: AuthorizationSteps): void {
  provider.registerGrantType<{ username?: string; password?: string }>(
    OpenIdGrantType.Password,
    async (context) => {
      const { username, password } = context.oidc.params;
      const account = accounts.findByCredentials(username, password);
      // Three outcomes: an activated account goes on, one with the right password but no
      // activation gets 400 with its own error, and no match gets 401.
      if (account?.isActivated) {
        // If `begin` returns a step, it is the answer and no tokens exist yet. They are issued
        // once `SignInService` has taken the last step's answer.
        context.body = steps.begin(account) ?? (await issueTokens(provider, account, OpenIdGrantType.Password));
      } else if (account) {
        context.status = HttpStatus.BadRequest;
        context.body = { error: OAuthError.AccountNotActivated, error_description: 'the address is not confirmed' };
      } else {
        // Not the standard's 400: with that status the platform's clients read "invalid_grant" as a lapsed sign-in.
        context.status = HttpStatus.Unauthorized;
        context.body = { error: 'invalid_grant', error_description: 'wrong user name or password' };
      }
    },
    ['username', 'password', 'scope'],
  );
}

export function registerSerialNumberGrant(provider: Provider, boxes: SetTopBoxes): void {
  provider.registerGrantType<{ serial_number?: string }>(
    OpenIdGrantType.SerialNumber,
    async (context) => {
      // A missing serial number is looked up as an empty string. Without an account no grant is
      // saved and the box gets 403.
      const account = boxes.activate(context.oidc.params.serial_number ?? '');
      if (account) {
        context.body = await issueTokens(provider, account, OpenIdGrantType.SerialNumber);
      } else {
        context.status = HttpStatus.Forbidden;
        context.body = { error: 'access_denied', error_description: 'the box is not registered' };
      }
    },
    ['serial_number', 'scope'],
  );
}
