import { MWError, notSupported } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { decodeJWTPayload, getPayloadFromJWTToken } from '../../../core/jwt';
import { textOf } from '../../../core/lenient';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { getPlatformFeatures } from '../../../platform/platformFeatures';
import { platformServices } from '../../../platform/platformServices';
import type { OAuthClientOptions, OAuthTokens, SystemBrowserOAuth } from '../../../platform/systemBrowser';
import { CredentialsType } from './CredentialsType';
import type { Credentials } from './credentials';
import type { OpenSession } from './KelvoraSSOAdapter';
import { KelvoraSSOAdapter } from './KelvoraSSOAdapter';
import { refusalBy } from './openid/openIdMappers';
import type { LoginInfo, OpenIdConfiguration, SSOToken } from './openid/openIdTypes';

const TAG = 'DeepLinkKelvoraSSOAdapter';

/** Leaves the whole dialogue to the provider's own pages, in the system's browser. */
export class DeepLinkKelvoraSSOAdapter extends KelvoraSSOAdapter {
  private pendingAuth = false;
  private preparedConfiguration?: OpenIdConfiguration;

  override isLoginPending(): boolean {
    return this.pendingAuth;
  }

  override logout(): Promise<void> {
    this.pendingAuth = false;
    return super.logout();
  }

  protected override validateLoginParams(loginInfo: LoginInfo | undefined, credentials?: Credentials): void {
    if (credentials?.type === CredentialsType.AuthenticationCode && credentials.authenticationCode) {
      if (this.pendingAuth) return;
      throw new MWError(MWErrorType.InvalidParameter, 'DeepLink authorization called when no request pending');
    }
    const isRedirect = credentials?.type === CredentialsType.Redirect;
    if (isRedirect || loginInfo) return;
    Log.info(TAG, 'login: not enough data to login', { hasRefreshToken: false, isRedirect });
    this.prepare().catch((error) => Log.warn(TAG, 'The press that signs in will have to wait', error));
    throw new MWError(MWErrorType.SSONoCredentials);
  }

  protected override isFullLoginNeeded(loginInfo: LoginInfo | undefined, credentials?: Credentials): boolean {
    const type = credentials?.type;
    return !loginInfo || type === CredentialsType.Redirect || type === CredentialsType.AuthenticationCode;
  }

  protected override async getOpenIdConfiguration(): Promise<OpenIdConfiguration> {
    const prepared = this.isLoggedIn() ? undefined : this.preparedConfiguration;
    return prepared ?? super.getOpenIdConfiguration();
  }

  protected override async getSSOToken(configuration: OpenIdConfiguration): Promise<SSOToken> {
    Log.debug(TAG, 'getSSOToken');
    const browser = requireSystemBrowser();
    const scope = getPlatformFeatures().AuthenticationAdditionalConfiguration?.scope || this.requiredScope;
    this.pendingAuth = true;
    try {
      const scopes = scope.split(' ').filter(Boolean);
      return generateAuthToken(await browser.authorize({ ...clientOptionsOf(configuration), scopes }));
    } catch (error) {
      throw this.mapTokenErrors(error);
    } finally {
      this.pendingAuth = false;
    }
  }

  private async prepare(): Promise<void> {
    await requireSystemBrowser().prepare?.();
    this.preparedConfiguration = await super.getOpenIdConfiguration();
  }

  /** Once only: it opens a window, which must not come out of nowhere later. */
  protected override endSession(session: OpenSession): Promise<void> {
    return this.sendLogoutRequest(session);
  }

  protected override async sendLogoutRequest(session: OpenSession): Promise<void> {
    Log.debug(TAG, 'sendLogoutRequest');
    const configuration = await this.getOpenIdConfiguration();
    const token = await this.getTokenOf(session, configuration);
    if (!decodeJWTPayload(token)) throw new MWError(MWErrorType.UnknownError, 'sendLogoutRequest: failed, no payload');
    await requireSystemBrowser().endSession({ ...clientOptionsOf(configuration), idTokenHint: idTokenOf(token) });
    Log.debug(TAG, 'sendLogoutRequest: result', 'ended');
  }
}

function requireSystemBrowser(): SystemBrowserOAuth {
  if (!platformServices.systemBrowser) throw notSupported("Signing in in the system's browser");
  return platformServices.systemBrowser;
}

function clientOptionsOf(configuration: OpenIdConfiguration): OAuthClientOptions {
  return {
    clientId: mw.configuration.environment.SSOClientId ?? '',
    redirectUri: getPlatformFeatures().AuthenticationAdditionalConfiguration?.redirectUri ?? '',
    endpoints: {
      authorizationEndpoint: configuration.authorization_endpoint,
      tokenEndpoint: configuration.token_endpoint,
      endSessionEndpoint: configuration.end_session_endpoint,
    },
  };
}

/** The identity token of the provider that stands behind the sign-in service. */
function idTokenOf(accessToken: string): string | undefined {
  try {
    return textOf(getPayloadFromJWTToken(accessToken).externalIdToken) || undefined;
  } catch {
    // The parser's own error is left behind: it quotes the token's content.
    throw new MWError(MWErrorType.ParsingError, "The access token's payload is not JSON");
  }
}

function generateAuthToken(result: OAuthTokens | undefined): SSOToken {
  const refusal = refusalBy(TAG, 'parseToken');
  if (!result) throw refusal(MWErrorType.SSOTokenInfoInvalid, 'no SSOTokenInfo');
  const { accessToken: token, accessTokenExpirationDate = '', refreshToken, tokenType } = result;
  const tokenExpiration = Date.parse(accessTokenExpirationDate);
  if (Number.isNaN(tokenExpiration)) {
    throw refusal(MWErrorType.SSOTokenInfoInvalid, 'lack of expiration value in ssoTokenInfo');
  }
  if (!token) throw refusal(MWErrorType.SSOTokenInfoNoAccessToken, 'lack of access token in ssoTokenInfo');
  if (!tokenType) throw refusal(MWErrorType.SSOTokenInfoNoTokenType, 'lack of token type in ssoTokenInfo');
  const loginInfo = refreshToken ? { refreshToken } : undefined;
  return { token, tokenExpiration, loginInfo, accountSession: '', countryCode: '' };
}
