import { createPrivateKey, generateKeyPairSync, randomUUID } from 'node:crypto';
import type { AccountClaims, Adapter } from 'oidc-provider';
// The package's entry does nothing more than this file, except to warn on every start under Node 20.
import { Provider } from 'oidc-provider/lib/provider.js';
import { OpenIdGrantType, OpenIdRegistrationStatus } from '../../src/backoffice/core/sso/openid/openIdTypes';
import type { AccountDirectory, AccountRecord } from '../AccountDirectory';
import type { Deployment } from '../deployment';
import { CLIENT_ID, SIGN_IN_PATH } from '../deployment';

const HOUR_S = 3600;
const SIGN_IN_LIFETIME_S = 30 * 24 * HOUR_S;

/** Below the sign-in service's own path. */
export const SIGN_IN_ROUTES = {
  authorization: '/authorize',
  token: '/token',
  userinfo: '/userinfo',
  device_authorization: '/device/authorize',
  code_verification: '/device',
  end_session: '/end-session',
};

export function createProvider(
  deployment: Deployment,
  accounts: AccountDirectory,
  adapter: (model: string) => Adapter,
): Provider {
  const issuer = deployment.origin + SIGN_IN_PATH;
  const provider = new Provider(issuer, {
    adapter,
    jwks: { keys: [createSigningKey()] },
    cookies: { keys: [randomUUID()] },
    clients: [
      {
        client_id: CLIENT_ID,
        client_secret: deployment.clientPassword,
        grant_types: Object.values(OpenIdGrantType),
        response_types: ['code'],
        // The provider insists on one. Which addresses are accepted is the authorization page's business.
        redirect_uris: [deployment.origin],
        id_token_signed_response_alg: 'ES256',
      },
    ],
    routes: SIGN_IN_ROUTES,
    discovery: { end_session_endpoint: issuer + SIGN_IN_ROUTES.end_session },
    features: {
      devInteractions: { enabled: false },
      deviceFlow: { enabled: true },
      resourceIndicators: { enabled: false },
      rpInitiatedLogout: { enabled: false },
    },
    claims: {
      openid: ['sub', 'sub_is_subscriber_id', 'accountId', 'registrationStatus', 'accountGroups'],
      profile: ['username', 'email'],
    },
    findAccount: (_, accountId) => {
      const account = accounts.findById(accountId);
      return account && { accountId, claims: () => claimsOf(account) };
    },
    issueRefreshToken: () => true,
    rotateRefreshToken: deployment.rotatesRefreshTokens,
    ttl: {
      AccessToken: HOUR_S,
      IdToken: HOUR_S,
      AuthorizationCode: 60,
      DeviceCode: 600,
      RefreshToken: SIGN_IN_LIFETIME_S,
      Grant: SIGN_IN_LIFETIME_S,
    },
    renderError: (context, error) => {
      context.body = error;
    },
  });

  // The provider writes this in front of the addresses that it publishes.
  Object.assign(provider.context, { mountPath: SIGN_IN_PATH });
  provider.on('server_error', (_, error) => console.error('The sign-in service failed', error));
  return provider;
}

function claimsOf({ id, username, email, isRegistrationComplete }: AccountRecord): AccountClaims {
  return {
    sub: id,
    sub_is_subscriber_id: true,
    accountId: id,
    registrationStatus: isRegistrationComplete
      ? OpenIdRegistrationStatus.Complete
      : OpenIdRegistrationStatus.Incomplete,
    accountGroups: ['subscribers'],
    username,
    email,
  };
}

function createSigningKey(): JsonWebKey {
  // An elliptic key is made in a millisecond; an RSA key would take most of the operator's start.
  const { privateKey } = generateKeyPairSync('ec', {
    namedCurve: 'P-256',
    publicKeyEncoding: { type: 'spki', format: 'der' },
    privateKeyEncoding: { type: 'pkcs8', format: 'der' },
  });
  // Read anew, since Node 20 may stand still for ever while it exports the very key that it has made.
  return createPrivateKey({ key: privateKey, type: 'pkcs8', format: 'der' }).export({ format: 'jwk' });
}
