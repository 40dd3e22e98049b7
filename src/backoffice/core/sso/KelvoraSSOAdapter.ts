import { AccountNotActivatedError, isErrorOfType, MWError, notSupported } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { SECOND_MS } from '../../../core/time';
import { waitAtMost } from '../../../core/timers';
import { BOType } from '../BOType';
import type { Credentials } from './credentials';
import { isPasswordCredentials } from './credentials';
import type { EndpointErrors } from './openid/endpointErrors';
import {
  configurationErrors,
  customerDataErrors,
  logoutErrors,
  mapEndpointError,
  tokenErrors,
} from './openid/endpointErrors';
import { OpenIdApi } from './openid/OpenIdApi';
import { OpenIdRequester } from './openid/OpenIdRequester';
import {
  loginInfoFromJson,
  OpenIdConfigurationMapper,
  OpenIdSSOTokenMapper,
  OpenIdUserInfoMapper,
} from './openid/openIdMappers';
import type { LoginInfo, OpenIdConfiguration, OpenIdCustomerData, OpenIdRequest, SSOToken } from './openid/openIdTypes';
import { Scope } from './openid/openIdTypes';
import { QuorinSSOAdapter, ssoRequestTimeout } from './QuorinSSOAdapter';
import { SecureStorage } from './SecureStorage';

const TAG = 'KelvoraSSOAdapter';
/** A viewer who switches off while a silent provider is being asked would still be signed in at the next start. */
const LOGOUT_PATIENCE_MS = 5 * SECOND_MS;

/** Over all adapters: one that a restart has replaced may still wait for a token, and they share the stored item. */
let logoutCount = 0;

/** Signs in to an OpenID Connect provider by name and password, and stays signed in by the stored refresh token. */
export class KelvoraSSOAdapter extends QuorinSSOAdapter {
  private readonly requiredScope = Scope.Profile;
  private readonly storage = new SecureStorage('KelvoraSSOAdapter-LoginInfo', loginInfoFromJson);
  private readonly openIdRequester = new OpenIdRequester({ timeout: ssoRequestTimeout });
  private ssoToken: SSOToken | undefined;
  private customer: OpenIdCustomerData | undefined;
  private countryCode = '';

  async getToken(): Promise<string> {
    if (!this.isLoggedIn()) {
      Log.error(TAG, 'getToken: try to get token before login');
      throw new MWError(MWErrorType.SSONotLoggedIn);
    }
    if (this.ssoToken && this.ssoToken.tokenExpiration > Date.now()) return this.ssoToken.token;
    return this.requestToken().catch((error) => this.mapRequestTokenError(error));
  }

  invalidateToken(token: string): void {
    if (this.ssoToken?.token === token) this.ssoToken = undefined;
  }

  async getBoUrl(): Promise<string> {
    return mw.configuration.environment.BOURL ?? '';
  }

  override getCountryCode(): string | null {
    return this.countryCode || null;
  }

  override getUserAccountGroups(): string | null {
    return this.customer?.accountGroups.join(',') || null;
  }

  override isRegistrationCompleted(): boolean {
    return this.customer?.registrationCompleted ?? false;
  }

  /** The stored login info stays until the device's storage is cleared. */
  override async logout(): Promise<void> {
    if (mw.configuration.ssoLogoutRequestRequired) {
      await waitAtMost(LOGOUT_PATIENCE_MS, this.sendLogoutRequest()).catch((error) => {
        Log.error(TAG, 'logout: Error while trying to send logout request:', error);
      });
    }
    await super.logout();
  }

  protected override clearLoginData(): void {
    logoutCount++;
    this.ssoToken = undefined;
    this.customer = undefined;
    this.storage.clearVolatile();
    super.clearLoginData();
  }

  protected async loginImpl(credentials?: Credentials): Promise<string> {
    // An answer that arrives after a sign-out would sign the viewer in again, now and at the next start.
    const logoutsBefore = logoutCount;
    const stopIfLoggedOut = () => {
      if (logoutCount !== logoutsBefore) throw new MWError(MWErrorType.SSONotLoggedIn, 'Signed out meanwhile');
    };

    const loginInfo = await this.storage.get();
    this.validateLoginParams(loginInfo, credentials);
    const configuration = await this.getOpenIdConfiguration();
    const ssoToken = credentials
      ? await this.getSSOToken(configuration, credentials)
      : await this.refreshAccessToken(configuration, loginInfo);
    if (ssoToken.hasNextStep) throw notSupported('A further sign-in step');
    stopIfLoggedOut();

    // Saved whatever becomes of the user info: the provider may have retired the refresh token that it replaces.
    const [customer] = await Promise.all([
      this.customer?.registrationCompleted ? this.customer : this.getCustomerData(configuration, ssoToken.token),
      this.saveLoginInfo(ssoToken.loginInfo),
    ]);
    stopIfLoggedOut();

    this.customer = customer;
    this.countryCode = ssoToken.countryCode;
    this.ssoToken = ssoToken;
    this.setUserDetails({ ...customer.userDetails, customerId: customer.customerId });
    this.setIdentity(customer.customerId);
    return ssoToken.token;
  }

  private validateLoginParams(loginInfo: LoginInfo | undefined, credentials: Credentials | undefined): void {
    if (!credentials && !loginInfo) {
      Log.info(TAG, 'validateMissingCredentials: Not enough data to login');
      // Whoever is signed in without a refresh token has come to the end of the session.
      throw new MWError(this.isLoggedIn() ? MWErrorType.SSORefreshTokenExpired : MWErrorType.SSONoLoginParams);
    }
    if (isPasswordCredentials(credentials) && !credentials.username) {
      Log.info(TAG, 'validatePasswordCredentials: Username or password are empty');
      throw new MWError(MWErrorType.SSONoCredentials);
    }
  }

  private async getSSOToken(configuration: OpenIdConfiguration, credentials: Credentials): Promise<SSOToken> {
    if (!isPasswordCredentials(credentials)) {
      throw new MWError(MWErrorType.SSONoCredentials, 'Credentials are required to get token');
    }
    try {
      return await this.fetchToken(
        OpenIdApi.getSSOTokenFromCredentials(configuration, this.requiredScope, credentials),
      );
    } catch (error) {
      if (isErrorOfType(error, MWErrorType.AccountNotActivated)) {
        throw new AccountNotActivatedError(credentials.username, error.message);
      }
      // The standard has one code, "invalid_grant", for a wrong password and for a refresh token that is no good.
      if (isErrorOfType(error, MWErrorType.SSORefreshTokenUnauthorized)) {
        throw new MWError(MWErrorType.SSOUnauthorized, 'The user name or the password is wrong');
      }
      throw error;
    }
  }

  private async refreshAccessToken(configuration: OpenIdConfiguration, loginInfo?: LoginInfo): Promise<SSOToken> {
    if (!loginInfo || isExpired(loginInfo)) {
      Log.error(TAG, 'refreshAccessToken: no valid refresh token', loginInfo?.refreshTokenExpiration);
      throw new MWError(MWErrorType.SSORefreshTokenExpired);
    }
    return this.fetchToken(OpenIdApi.refreshAccessToken(configuration, loginInfo.refreshToken, this.requiredScope));
  }

  private async fetchToken(request: OpenIdRequest): Promise<SSOToken> {
    const ssoToken = await this.ask(request, tokenErrors, (json) =>
      OpenIdSSOTokenMapper.fromResponse(json, Date.now()),
    );
    Log.info(TAG, 'generateToken: Acquired SSO token:', {
      tokenExpiration: ssoToken.tokenExpiration,
      refreshTokenExpiration: ssoToken.loginInfo?.refreshTokenExpiration,
    });
    return ssoToken;
  }

  private async saveLoginInfo(loginInfo: LoginInfo | undefined): Promise<void> {
    if (!loginInfo) {
      Log.info(TAG, 'loginImpl: Refresh token NOT provided.');
      return;
    }
    Log.info(TAG, 'loginImpl: New refresh token provided, saving in secure storage.');
    await this.storage.save(loginInfo).catch((error) => {
      Log.error(TAG, 'loginImpl: Unable to save login info in secure storage', error);
    });
  }

  private async getOpenIdConfiguration(): Promise<OpenIdConfiguration> {
    return this.ask(OpenIdApi.getConfiguration(), configurationErrors, OpenIdConfigurationMapper.fromResponse);
  }

  private async getCustomerData(configuration: OpenIdConfiguration, token: string): Promise<OpenIdCustomerData> {
    const claim = getCustomerIDClaim();
    if (!claim) {
      Log.error(TAG, 'loginImpl: customerIDClaim is not configured');
      throw new MWError(MWErrorType.ImproperConfiguration, 'SSOCustomerIDClaim not set');
    }
    const request = OpenIdApi.getCustomerData(configuration, token);
    return this.ask(request, customerDataErrors, (json) => OpenIdUserInfoMapper.fromResponse(json, claim));
  }

  private async sendLogoutRequest(): Promise<void> {
    // The login info is read last: getting a token may replace the refresh token.
    const [configuration, token] = await Promise.all([this.getOpenIdConfiguration(), this.getToken()]);
    const loginInfo = await this.storage.get();
    if (!loginInfo) throw new MWError(MWErrorType.SSOLogoutRefreshTokenMissing);
    if (isExpired(loginInfo)) throw new MWError(MWErrorType.SSOLogoutRefreshTokenExpired);
    if (!configuration.end_session_endpoint) throw new MWError(MWErrorType.SSOConfigurationNoEndSessionEndpoint);
    await this.ask(OpenIdApi.logout(configuration, token, loginInfo.refreshToken), logoutErrors, () => undefined);
  }

  private async ask<Answer>(
    request: OpenIdRequest,
    errors: EndpointErrors,
    fromResponse: (json: unknown) => Answer,
  ): Promise<Answer> {
    try {
      return fromResponse(await this.openIdRequester.sendRequest(request));
    } catch (error) {
      throw mapEndpointError(error, errors);
    }
  }
}

function isExpired({ refreshTokenExpiration }: LoginInfo): boolean {
  return refreshTokenExpiration !== undefined && refreshTokenExpiration <= Date.now();
}

function getCustomerIDClaim(): string | undefined {
  const { BOType: boType, SSOCustomerIDClaim } = mw.configuration.environment;
  return boType === BOType.Vrx8 || boType === BOType.Vrx8CatalogOnly ? 'accountId' : SSOCustomerIDClaim;
}
