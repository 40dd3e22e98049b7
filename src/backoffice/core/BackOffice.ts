import type { FeatureSelection } from '../../app/config/sections';
import { EventEmitter } from '../../core/EventEmitter';
import { CodeLoadError, isErrorOfType, MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { asyncStorage } from '../../platform/asyncStorage';
import { isOnline } from '../../platform/network';
import { platformServices } from '../../platform/platformServices';
import type { StoredItem } from '../../platform/storage';
import { CookieName } from '../../platform/storageKeys';
import { BOFactory } from './BOFactory';
import { clearBackOffice, getBackOffice, getSavedBackOffice, saveBackOffice } from './backOfficeChoice';
import type { BackOfficeEvents, BOUserActionRequiredPayload } from './backOfficeEvents';
import { BackOfficeEvent, BOEvent } from './backOfficeEvents';
import { boProxy } from './boProxy';
import { answerLoginFailure } from './loginErrors';
import type { Credentials } from './sso/credentials';
import { SSOFactory } from './sso/SSOFactory';
import { SSOEvent } from './sso/ssoEvents';

const TAG = 'BackOffice';

export interface CookieWriter {
  setCookie(name: CookieName, value: string): void;
  clearCookie(name: CookieName): void;
}

/** Names the items that are written back, as secure ones, after a sign-out has cleared the device's storage. */
export interface CrossLoginDataProvider {
  getCrossLoginData(): Promise<readonly StoredItem[]>;
}

/** Chooses the back office, signs the viewer in and out, and turns the adapters' signals into one stream of events. */
export class BackOffice extends EventEmitter<BackOfficeEvents> {
  private crossLoginDataProviders: CrossLoginDataProvider[] = [];

  constructor(private readonly externalCookiesHandler: CookieWriter) {
    super();
  }

  get isLoggedIn(): boolean {
    return boProxy.initialized && boProxy.sso.isLoggedIn();
  }

  async initialize(selection: FeatureSelection): Promise<void> {
    this.crossLoginDataProviders = [];
    mw.configuration.setZvffProfile(selection.Profile);
    this.notify(BackOfficeEvent.ZvffProfileSet);
    const code = await getBackOffice(selection);
    if (!code) {
      Log.error(TAG, 'initialize failed, error: no backOffice to set');
      throw new MWError(MWErrorType.UnknownBackOffice);
    }
    await this.setBackOffice(code, { initial: true });
  }

  async uninitialize(): Promise<void> {
    this.clear();
    await boProxy.uninitialize();
  }

  async setBackOffice(code: string, { initial = false } = {}): Promise<void> {
    this.notify(BackOfficeEvent.BackOfficeChange);
    try {
      await mw.configuration.setBackOffice(code);
    } catch (error) {
      this.handleConfigurationError(error);
      throw error;
    }
    this.notify(initial ? BackOfficeEvent.BackOfficeConfigInitialized : BackOfficeEvent.BackOfficeConfigChanged);
    await this.initializeBOProxy();
    this.notify(BackOfficeEvent.BackOfficeChanged);
    // The start does not wait for the disk; the storage keeps later reads and writes behind this one.
    void saveBackOffice(code);
  }

  async setParameters(): Promise<void> {
    await boProxy.bo.setParameters();
    this.notify(BackOfficeEvent.ParametersSet);
  }

  async login(credentials?: Credentials): Promise<void> {
    this.notify(BackOfficeEvent.LoginInProgress);
    await this.loginImpl(credentials, true);
  }

  /** Signs in with what is stored. Rejects with `SSONoCredentials` when nothing is, which is no fault. */
  async autologin(): Promise<void> {
    this.notify(BackOfficeEvent.LoginInProgress);
    try {
      await this.loginImpl(undefined, mw.configuration.handsFreeAuthenticationEnabled);
    } catch (error) {
      throw isErrorOfType(error, MWErrorType.SSONoLoginParams) ? new MWError(MWErrorType.SSONoCredentials) : error;
    }
  }

  async logout({ reason, force = false }: { reason?: MWError; force?: boolean } = {}): Promise<void> {
    Log.info(TAG, 'logout: reason=', reason, { force });
    if (!force && !mw.configuration.isLogoutEnabled) {
      const error = new MWError(MWErrorType.SSOLogoutNotSupported).setUnderlyingError(reason);
      Log.error(TAG, 'logout: logoutNotSupported:', error);
      throw error;
    }
    await this.prepareForLogout();
    this.notify(BackOfficeEvent.LoggedOut, reason);
  }

  registerCrossLoginDataProvider(provider: CrossLoginDataProvider): void {
    this.crossLoginDataProviders.push(provider);
  }

  private handleConfigurationError(error: unknown): void {
    const { NetworkNoConnection, RemoteZvfdNotFound, RemoteZvfdValidationFailed, RemoteZvfdUnknownError } = MWErrorType;
    Log.error(TAG, 'setBackOffice failed', error);
    this.notify(BackOfficeEvent.BackOfficeChangeFailed);
    if (!isErrorOfType(error, NetworkNoConnection)) void clearBackOffice();
    if (
      isErrorOfType(error, NetworkNoConnection, RemoteZvfdNotFound, RemoteZvfdValidationFailed, RemoteZvfdUnknownError)
    ) {
      this.notify(BackOfficeEvent.RemoteZvfdError, error);
    }
  }

  private async initializeBOProxy(): Promise<void> {
    try {
      await boProxy.initialize({
        createSSOAdapter: SSOFactory.createSSOAdapter,
        createBOAdapter: BOFactory.createBOAdapter,
      });
    } catch (error) {
      // The code of an adapter comes over the network, and its loader fails with a plain error.
      throw MWError.cast(error) ?? new CodeLoadError(error);
    }
    const { bo, sso } = boProxy;
    bo.on(BOEvent.BOUnauthorized, (error) => this.onUnauthorizedEvent(error));
    bo.on(BOEvent.BOUnavailable, ({ message }) => {
      this.notify(BackOfficeEvent.BackOfficeUnavailable, new MWError(MWErrorType.BOUnavailableError, message));
    });
    bo.on(BOEvent.PlaybackLocationForbidden, () => this.notify(BackOfficeEvent.PlaybackLocationForbidden));
    bo.on(BOEvent.DeviceUnregistered, () => this.notify(BackOfficeEvent.DeviceUnregistered));
    bo.on(BOEvent.BOUserActionRequired, (payload) => this.onUserActionRequired(payload));
    sso.on(SSOEvent.SSOUserActionNeeded, (step) => this.notify(BackOfficeEvent.LoginUserActionRequired, step));
    sso.on(SSOEvent.SSOQrCodeExpired, () => this.notify(BackOfficeEvent.AuthenticationQRCodeExpired));
    sso.on(SSOEvent.SSOTokenRenewed, (renewal) => {
      Log.info(TAG, 'onTokenRenewed', renewal);
      if (renewal.forced) this.notify(BackOfficeEvent.LoginSessionRenewed);
    });
  }

  private onUnauthorizedEvent(error: MWError): void {
    if (!this.isLoggedIn) {
      Log.warn(TAG, 'onUnauthorizedEvent: already logged out');
      return;
    }
    Log.warn(TAG, 'onUnauthorizedEvent: prompting user to log out of the app');
    this.notify(BackOfficeEvent.ShowLogoutPrompt, error);
  }

  private onUserActionRequired(payload: BOUserActionRequiredPayload): void {
    // With nobody to ask the viewer, the request would wait for ever.
    if (this.hasListeners(BackOfficeEvent.UserActionRequired)) this.notify(BackOfficeEvent.UserActionRequired, payload);
    else payload.reject();
  }

  private async loginImpl(credentials: Credentials | undefined, notifyAuthorizationErrors: boolean): Promise<void> {
    const wasLoggedIn = this.isLoggedIn;
    try {
      if (!isOnline(await platformServices.network.fetch())) {
        throw new MWError(MWErrorType.SSOUnavailableError, 'The device is offline');
      }
      await boProxy.authenticatedSSO.login(credentials);
      this.handleLoginSuccess(wasLoggedIn);
    } catch (caught) {
      const error = MWError.fromUnknown(caught);
      this.handleLoginError(error, notifyAuthorizationErrors);
      throw error;
    }
  }

  private handleLoginSuccess(wasLoggedIn: boolean): void {
    this.externalCookiesHandler.setCookie(CookieName.UserLoggedIn, 'true');
    if (!boProxy.sso.isRegistrationCompleted()) {
      this.notify(BackOfficeEvent.LoggedInRegistrationIncomplete);
      return;
    }
    this.notify(BackOfficeEvent.LoggedIn, {});
    if (wasLoggedIn) this.notify(BackOfficeEvent.Relogin);
  }

  private handleLoginError(error: MWError, notifyAuthorizationErrors: boolean): void {
    const isNothingStored = error.type === MWErrorType.SSONoLoginParams;
    (isNothingStored ? Log.info : Log.error)(TAG, 'Login failed', error);
    const { promptsLogout, shownError, requiresLogin } = answerLoginFailure(error, notifyAuthorizationErrors);
    if (promptsLogout) {
      Log.error(TAG, 'handleLoginError: Device lost authorization');
      this.notify(BackOfficeEvent.ShowLogoutPrompt, error);
    }
    if (shownError) this.notify(BackOfficeEvent.LoginError, shownError);
    if (requiresLogin) this.notify(BackOfficeEvent.LoginRequired);
  }

  private async prepareForLogout(): Promise<void> {
    this.notify(BackOfficeEvent.LogoutInProgress);
    const savedCode = mw.configuration.enabledBOSelection ? await getSavedBackOffice() : '';
    const keptItems = (await Promise.all(this.crossLoginDataProviders.map(readCrossLoginData))).flat();
    if (boProxy.initialized) await boProxy.sso.logout();
    await asyncStorage.clear();
    this.externalCookiesHandler.clearCookie(CookieName.UserLoggedIn);
    await Promise.all(keptItems.map(restoreCrossLoginItem));
    if (savedCode) await saveBackOffice(savedCode);
  }
}

// What is kept is a convenience: losing it must not keep a viewer from signing out.
function readCrossLoginData(provider: CrossLoginDataProvider): Promise<readonly StoredItem[]> {
  return provider.getCrossLoginData().catch((error) => {
    Log.error(TAG, 'Reading cross-login data failed', error);
    return [];
  });
}

function restoreCrossLoginItem({ key, value }: StoredItem): Promise<void> {
  return asyncStorage
    .setSecureItem(key, value)
    .catch((error) => Log.error(TAG, 'Restoring an item failed', key, error));
}
