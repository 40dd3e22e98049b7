import { AccountNotActivatedError, isErrorOfType, MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { loadCode } from '../../../core/loadCode';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { waitAtMost } from '../../../core/timers';
import { asyncStorage } from '../../../platform/asyncStorage';
import { locationService } from '../location/locationService';
import { retype } from '../retype';
import type { Credentials, PasswordCredentials } from './credentials';
import { isPasswordCredentials } from './credentials';
import type { StoredLoginInfo } from './loginInfo';
import { isUsable, loginInfoFromJson, newerOf } from './loginInfo';
import { isTokenUnjudged, mapEndpointError, tokenErrors } from './openid/endpointErrors';
import type { Session } from './openid/lastSession';
import { findLastSession, noteSession } from './openid/lastSession';
import { OpenIdApi } from './openid/OpenIdApi';
import { OpenIdRequester } from './openid/OpenIdRequester';
import { OpenIdSSOTokenMapper } from './openid/openIdMappers';
import type {
  LoginInfo,
  NextStep,
  OpenIdConfiguration,
  OpenIdCustomerData,
  OpenIdRequest,
  SSOToken,
} from './openid/openIdTypes';
import { Scope } from './openid/openIdTypes';
import { endSession, fetchConfiguration, fetchCustomerData } from './openid/providerCalls';
import { endSessionSoon } from './openid/unendedSessions';
import { LOGOUT_PATIENCE_MS, QuorinSSOAdapter, ssoRequestTimeout } from './QuorinSSOAdapter';
import type { LoginStorage } from './SecureStorage';
import { SecureStorage, stopIfSignedOut } from './SecureStorage';
import { SSOEvent } from './ssoEvents';
import { logAcquiredToken, logFailedRenewal, logRenewal } from './tokenLog';

const TAG = 'KelvoraSSOAdapter';

/** What is left of a sign-in that the device has forgotten, to end it at the provider. */
export interface OpenSession {
  ssoToken: SSOToken | undefined;
  loginInfo: LoginInfo | undefined;
}

type FullLogin = (configuration: OpenIdConfiguration, credentials?: Credentials) => Promise<SSOToken>;

/**
 * Signs in to an OpenID Connect provider by name and password, and stays signed in by the stored refresh token. The
 * other ways of signing in to such a provider replace some of its protected steps.
 */
export class KelvoraSSOAdapter extends QuorinSSOAdapter {
  protected readonly requiredScope = Scope.Profile;
  protected readonly storage: LoginStorage<StoredLoginInfo> = new SecureStorage(`${TAG}-LoginInfo`, loginInfoFromJson);
  protected readonly openIdRequester = new OpenIdRequester({ timeout: ssoRequestTimeout });
  protected ssoToken: SSOToken | undefined;
  /** Of the device's storage, since the viewer signed in. */
  private owner: string | undefined;
  private customer: OpenIdCustomerData | undefined;
  private countryCode = '';
  /** What is known of the customer is what the last start was told. */
  private isResumed = false;

  override async resumeLogin(): Promise<boolean> {
    const loginInfo = await this.storage.get();
    const session = isUsable(loginInfo) && !this.isFullLoginNeeded(loginInfo) ? findLastSession() : undefined;
    if (!session?.customer.registrationCompleted) return false;
    this.owner = asyncStorage.getOwner();
    this.setCustomer(session);
    this.isResumed = true;
    return true;
  }

  async getToken(): Promise<string> {
    if (!this.isLoggedIn()) {
      Log.error(TAG, 'getToken: try to get token before login');
      throw new MWError(MWErrorType.SSONotLoggedIn);
    }
    if (isValid(this.ssoToken)) return this.ssoToken.token;
    return this.requestToken().catch((error) => this.mapRequestTokenError(error));
  }

  invalidateToken(token: string): void {
    if (this.ssoToken?.token === token) this.ssoToken = undefined;
  }

  async getBoUrl(): Promise<string> {
    return mw.configuration.environment.BOURL ?? '';
  }

  override getCountryCode(): string | null {
    return locationService.getCountryCode() || this.countryCode || null;
  }

  override getUserAccountGroups(): string | null {
    return this.customer?.accountGroups.join(',') || null;
  }

  override isRegistrationCompleted(): boolean {
    return this.customer?.registrationCompleted ?? false;
  }

  /** The stored login info stays until the device's storage is cleared. */
  override async logout(): Promise<void> {
    if (this.isLoggedIn() && mw.configuration.ssoLogoutRequestRequired) {
      const session = { ssoToken: this.ssoToken, loginInfo: await this.getLoginInfo() };
      await waitAtMost(LOGOUT_PATIENCE_MS, this.endSession(session)).catch((error) => {
        Log.error(TAG, 'logout: Error while trying to send logout request:', error);
      });
    }
    await super.logout();
  }

  protected override clearLoginData(): void {
    this.ssoToken = undefined;
    this.owner = undefined;
    this.customer = undefined;
    this.isResumed = false;
    this.storage.clearVolatile();
    super.clearLoginData();
  }

  /** A provider may end the whole session when it sees one refresh token twice, so the tabs renew one by one. */
  protected loginImpl(credentials?: Credentials, fullLoginImpl?: FullLogin): Promise<string> {
    return credentials ? this.signIn(credentials, fullLoginImpl) : asyncStorage.takeTurn(() => this.signIn());
  }

  private async signIn(
    credentials?: Credentials,
    fullLoginImpl: FullLogin = this.getSSOToken.bind(this),
  ): Promise<string> {
    // Whoever gives credentials begins anew, also after an attempt that has failed half-way.
    let owner = (credentials ? undefined : this.owner) ?? asyncStorage.getOwner();
    this.validateLoginParams(await this.storage.get(), credentials);
    const [configuration, loginInfo] = await Promise.all([this.getOpenIdConfiguration(), this.getLoginInfo()]);
    const renewed = this.isFullLoginNeeded(loginInfo, credentials)
      ? undefined
      : await this.renewUnlessReset(configuration, loginInfo);
    const ssoToken = renewed ?? (await this.takeSteps(configuration, await fullLoginImpl(configuration, credentials)));
    stopIfSignedOut(owner);

    if (!renewed) owner = this.storage.claim();
    // Saved whatever becomes of the user info: the provider may have retired the refresh token that it replaces.
    const [customer] = await Promise.all([
      this.customer?.registrationCompleted && !this.isResumed
        ? this.customer
        : fetchCustomerData(this.openIdRequester, configuration, ssoToken.token),
      this.saveLoginInfo(ssoToken.loginInfo, owner, renewed && loginInfo).catch((error) => {
        Log.error(TAG, 'loginImpl: Unable to save login info in secure storage', error);
      }),
    ]);
    stopIfSignedOut(owner);

    this.owner = owner;
    this.ssoToken = ssoToken;
    const session = { customer, countryCode: ssoToken.countryCode };
    this.setCustomer(session);
    this.isResumed = false;
    this.noteSession(session);
    return ssoToken.token;
  }

  /** For the next start. */
  protected noteSession(session: Session): void {
    noteSession(session);
  }

  protected validateLoginParams(loginInfo: LoginInfo | undefined, credentials?: Credentials): void {
    this.validateMissingCredentials(loginInfo, credentials);
    if (isPasswordCredentials(credentials)) this.validatePasswordCredentials(credentials);
  }

  protected validateMissingCredentials(loginInfo: LoginInfo | undefined, credentials?: Credentials): void {
    if (credentials || loginInfo) return;
    Log.info(TAG, 'validateMissingCredentials: Not enough data to login');
    // Whoever is signed in without a refresh token has come to the end of the session.
    throw new MWError(this.isLoggedIn() ? MWErrorType.SSORefreshTokenExpired : MWErrorType.SSONoLoginParams);
  }

  protected validatePasswordCredentials({ username }: PasswordCredentials): void {
    if (username) return;
    Log.info(TAG, 'validatePasswordCredentials: Username or password are empty');
    throw new MWError(MWErrorType.SSONoCredentials);
  }

  protected isFullLoginNeeded(_loginInfo: LoginInfo | undefined, credentials?: Credentials): boolean {
    return credentials !== undefined;
  }

  protected getOpenIdConfiguration(): Promise<OpenIdConfiguration> {
    return fetchConfiguration(this.openIdRequester);
  }

  protected async getSSOToken(configuration: OpenIdConfiguration, credentials?: Credentials): Promise<SSOToken> {
    if (!isPasswordCredentials(credentials)) {
      throw new MWError(MWErrorType.SSONoCredentials, 'Credentials are required to get token');
    }
    const request = OpenIdApi.getSSOTokenFromCredentials(configuration, this.requiredScope, credentials);
    return this.fetchToken(request).catch((error) => {
      if (isErrorOfType(error, MWErrorType.AccountNotActivated)) {
        throw new AccountNotActivatedError(credentials.username, error.message);
      }
      // The standard has one code, "invalid_grant", for a wrong password and for a refresh token that is no good.
      if (isErrorOfType(error, MWErrorType.SSORefreshTokenUnauthorized)) {
        throw new MWError(MWErrorType.SSOUnauthorized, 'The user name or the password is wrong');
      }
      throw error;
    });
  }

  /** A refresh token that has lapsed by the device's clock is sent all the same: the clock may be wrong. */
  protected async refreshAccessToken(configuration: OpenIdConfiguration, loginInfo?: LoginInfo): Promise<SSOToken> {
    if (!loginInfo) throw new MWError(MWErrorType.SSORefreshTokenExpired);
    logRenewal(TAG, loginInfo);
    const request = OpenIdApi.refreshAccessToken(configuration, loginInfo.refreshToken, this.requiredScope);
    return this.fetchToken(request).catch((error) => {
      logFailedRenewal(TAG, loginInfo);
      if (isUsable(loginInfo) || isTokenUnjudged(error)) {
        // Some providers have no other word for a sign-in that they have ended.
        throw isErrorOfType(error, MWErrorType.SSOUnauthorized)
          ? retype(error, MWErrorType.SSORefreshTokenUnauthorized)
          : error;
      }
      throw new MWError(MWErrorType.SSORefreshTokenExpired).setUnderlyingError(error);
    });
  }

  /** Nothing times it out: the sign-in stays open until the viewer answers or cancels. */
  protected async handleCustomAuthorizationStep(
    configuration: OpenIdConfiguration,
    step: NextStep,
    token: string,
  ): Promise<SSOToken> {
    const { answerStep, createAnswerRequest } = await loadCode(import('./openid/customSteps'));
    const answer = await answerStep(step, (question) => this.notify(SSOEvent.SSOUserActionNeeded, question));
    return this.fetchToken(createAnswerRequest(configuration, token, step, answer)).catch((error) => {
      if (!isErrorOfType(error, MWErrorType.SSOUnauthorized)) throw error;
      throw new MWError(MWErrorType.SSOInvalidToken, error.message).setUnderlyingError(error);
    });
  }

  protected async fetchToken(request: OpenIdRequest): Promise<SSOToken> {
    try {
      const json = await this.openIdRequester.sendRequest(request);
      return this.generateToken(OpenIdSSOTokenMapper.fromResponse(json, Date.now()));
    } catch (error) {
      throw this.mapTokenErrors(error);
    }
  }

  protected generateToken(ssoToken: SSOToken): SSOToken {
    logAcquiredToken(TAG, ssoToken);
    return ssoToken;
  }

  protected mapTokenErrors(error: unknown): MWError {
    return mapEndpointError(error, tokenErrors);
  }

  protected override mapRequestTokenError(error: unknown): never {
    Log.error(TAG, 'mapRequestTokenError: failed to get token');
    if (!isErrorOfType(error, MWErrorType.SSOInvalidResponse)) return super.mapRequestTokenError(error);
    throw new MWError(MWErrorType.SSOUnavailableError, error.message).setUnderlyingError(error);
  }

  private setCustomer({ customer, countryCode }: Session): void {
    this.customer = customer;
    this.countryCode = countryCode;
    this.setUserDetails({ ...customer.userDetails, customerId: customer.customerId });
    this.setIdentity(customer.customerId);
  }

  /** A provider that is away is told when it is back, if the application still runs. */
  protected endSession(session: OpenSession): Promise<void> {
    return endSessionSoon(() => this.sendLogoutRequest(session));
  }

  protected async sendLogoutRequest(session: OpenSession): Promise<void> {
    const configuration = await this.getOpenIdConfiguration();
    const token = await this.getTokenOf(session, configuration);
    await endSession(this.openIdRequester, configuration, token, session.loginInfo);
  }

  /** Renewed where necessary, like any other, but nothing of it is stored. */
  protected async getTokenOf(session: OpenSession, configuration: OpenIdConfiguration): Promise<string> {
    if (!isValid(session.ssoToken)) {
      session.ssoToken = await this.refreshAccessToken(configuration, session.loginInfo);
      session.loginInfo = session.ssoToken.loginInfo ?? session.loginInfo;
    }
    return session.ssoToken.token;
  }

  /** Another tab may have renewed since. */
  private async getLoginInfo(): Promise<StoredLoginInfo | undefined> {
    const own = await this.storage.get();
    return own && newerOf(own, await this.storage.fetchShared());
  }

  private renewUnlessReset(configuration: OpenIdConfiguration, loginInfo?: LoginInfo): Promise<SSOToken | undefined> {
    return this.refreshAccessToken(configuration, loginInfo).catch((error) => {
      if (isErrorOfType(error, MWErrorType.SSOSessionReinitializationRequired)) return undefined;
      throw error;
    });
  }

  private async takeSteps(configuration: OpenIdConfiguration, firstAnswer: SSOToken): Promise<SSOToken> {
    let answer = firstAnswer;
    while (answer.nextStep) {
      answer = await this.handleCustomAuthorizationStep(configuration, answer.nextStep, answer.token);
    }
    return answer;
  }

  private async saveLoginInfo(
    loginInfo: LoginInfo | undefined,
    owner: string,
    renewed: StoredLoginInfo | undefined,
  ): Promise<void> {
    if (loginInfo) {
      Log.info(TAG, 'loginImpl: New refresh token provided, saving in secure storage.');
      await this.storage.save({ ...loginInfo, owner, renewalCount: renewed ? renewed.renewalCount + 1 : 0 });
      Log.info(TAG, 'loginImpl: loginInfo saved');
    } else if (renewed) {
      Log.info(TAG, 'generateToken: lack of refresh token in sso response, using old one');
      Log.info(TAG, 'loginImpl: Refresh token didnt change. Still using it');
    } else {
      Log.info(TAG, 'loginImpl: Refresh token NOT provided.');
      // One that is left of an earlier sign-in would renew this viewer's session as somebody else.
      await this.storage.remove();
    }
  }
}

function isValid(ssoToken: SSOToken | undefined): ssoToken is SSOToken {
  return ssoToken !== undefined && ssoToken.tokenExpiration > Date.now();
}
