import { BackOfficeEvent } from '../backoffice/core/backOfficeEvents';
import { boProxy } from '../backoffice/core/boProxy';
import { UIEvent } from '../backoffice/core/RootReporter';
import type { Credentials } from '../backoffice/core/sso/credentials';
import { CredentialsType, isPasswordCredentials } from '../backoffice/core/sso/credentials';
import type { Menu } from '../cms/Menu';
import type { Unsubscribe } from '../core/EventEmitter';
import { EventEmitter } from '../core/EventEmitter';
import { CodeLoadError, isErrorOfType, MWError } from '../core/errors';
import { MWErrorType } from '../core/errorTypes';
import { Log } from '../core/log';
import { mw } from '../core/mw';
import { MWEvent } from '../core/mwEvents';
import { SECOND_MS } from '../core/time';
import { startTimer } from '../core/timers';
import { AutoRetry } from '../platform/AutoRetry';
import { asyncStorage } from '../platform/asyncStorage';
import { CustomerEvent } from '../services/customer/customerEvents';
import { initializeProfilerTag } from '../services/developer/initializeProfiler';
import { Profiler } from '../services/developer/Profiler';
import { restartScripts } from '../services/restartScripts';
import { UserAgreementEvent } from '../services/userAgreementEvents';
import { AppState } from './AppState';
import { onBlockingError } from './blockingErrors';
import { isOutage } from './errors/errorCauses';
import { isUpdateNeeded } from './needsUpdate';

const TAG = 'App';

/** A sign-in that takes longer moves from the form to the loading screen, which says so and offers a way on. */
const FORM_PATIENCE_MS = 4 * SECOND_MS;

export interface AppStatus {
  readonly appState: AppState;
  /** What the error page shows. */
  readonly appError?: MWError;
  /** What the sign-in form shows. */
  readonly authError?: MWError;
  /** The form stays on screen meanwhile, so a refusal finds it as it was. */
  readonly isSigningIn: boolean;
  /** The error page stays on screen meanwhile, so attempts that fail again don't flicker. */
  readonly isRetrying: boolean;
  readonly isAgreementRequired?: boolean;
  readonly username: string;
  /** From which the navigation is built. */
  readonly menu?: Menu;
}

/** The look and the language of the interface, as far as the start has to see to them. */
export interface Presentation {
  /** Called on each new set of services, before they start. */
  connect(): Unsubscribe;
  initialize(): Promise<unknown>;
  changeLanguage(language: string): Promise<void>;
  /** Resolves when the home screen has something to show, or has had long enough for it. */
  awaitFirstScreen(): Promise<unknown>;
}

/** Starts the middleware, follows its events, and knows from them which state the application is in. */
export class AppRoot {
  private readonly changes = new EventEmitter<{ changed: [] }>();
  private readonly autoRetry = new AutoRetry(() => this.reinitialize());
  private status: AppStatus = { appState: AppState.Loading, isSigningIn: false, isRetrying: false, username: '' };
  private subscriptions: Unsubscribe[] = [];
  /** Counts the starts, so that what is left of an earlier one can tell that it is no longer wanted. */
  private run = 0;
  private languageChange?: Promise<void>;
  /** Unlike `isSigningIn`, it stays true when the loading screen takes over from the form. */
  private isFormLoginPending = false;
  private pendingCodeLogins = 0;
  private wasMounted = false;

  constructor(private readonly presentation: Presentation) {}

  readonly getStatus = (): AppStatus => this.status;

  readonly onChange = (listener: () => void): Unsubscribe => this.changes.on('changed', listener);

  start(): void {
    this.startWith(() => this.initMW());
  }

  /** A system may take the interface down and mount it again while the scripts run on: that is a warm start. */
  onMounted(): void {
    if (this.wasMounted) this.startWarm();
    this.wasMounted = true;
  }

  readonly reinitialize = (): void => {
    if (this.status.appState === AppState.AppError) this.update({ isRetrying: true });
    else this.enter(AppState.Loading);
    if (this.status.appError instanceof CodeLoadError) {
      this.startWith(restartScripts);
    } else {
      this.restart();
    }
  };

  readonly login = async (credentials?: Credentials): Promise<void> => {
    // The outcome comes as events.
    const attempt = () => mw.bo.login(credentials).catch((error: unknown) => Log.info(TAG, 'login failed', error));
    if (credentials?.type === CredentialsType.QRCode) {
      // This one waits for minutes, and the screen stays usable meanwhile.
      this.pendingCodeLogins++;
      await attempt();
      this.pendingCodeLogins--;
    } else if (!this.status.isSigningIn) {
      const username = isPasswordCredentials(credentials) ? credentials.username : this.status.username;
      this.update({ isSigningIn: true, authError: undefined, username });
      const stopWaiting = startTimer(FORM_PATIENCE_MS, () => this.enter(AppState.Loading));
      this.isFormLoginPending = true;
      await attempt();
      this.isFormLoginPending = false;
      stopWaiting();
    }
  };

  readonly confirmAgreement = (): void => {
    this.update({ isAgreementRequired: false });
    mw.userAgreement.confirmUidUsageAgreement().catch((error: unknown) => this.fail(MWError.fromUnknown(error)));
  };

  readonly logout = (): void => {
    // Where the operator has switched signing out off, it must still lead out of an error.
    const force = this.status.appState === AppState.AppError;
    this.enter(AppState.Loading);
    this.startWith(async () => {
      await mw.bo.logout({ force });
      this.onLoggedOut();
    });
  };

  readonly clearError = (): void => {
    if (this.status.authError) this.update({ authError: undefined });
  };

  /** The error that has stopped this start, as opposed to an earlier one that is still on screen. */
  private get blockingError(): MWError | undefined {
    return this.status.isRetrying ? undefined : this.status.appError;
  }

  private restart(): void {
    this.startWith(async () => {
      const { run } = this;
      await mw.uninitialize();
      if (run === this.run) await this.initMW();
    });
  }

  private startWarm(): void {
    Log.info(TAG, 'onWarmStart');
    this.enter(AppState.Loading);
    const isSessionRunning = () => mw.isInitialized && mw.bo.isLoggedIn;
    this.startWith(async () => {
      const { run } = this;
      if (isSessionRunning()) await mw.reconnectExternalListeners();
      if (run !== this.run) return;
      // Asked after the wait, which may have been for a teardown.
      if (!isSessionRunning()) return this.restart();
      this.subscribe();
      this.enter(AppState.Ready);
    });
  }

  /** Stops following whatever was under way. The work that takes its place ends on the error page if it fails. */
  private startWith(work: () => Promise<void>): void {
    const run = ++this.run;
    this.autoRetry.cancel();
    for (const unsubscribe of this.subscriptions.splice(0)) unsubscribe();
    work().catch((error: unknown) => {
      if (run === this.run) this.fail(MWError.fromUnknown(error));
    });
  }

  private async initMW(): Promise<void> {
    const { run } = this;
    this.subscribe();
    const failure = await mw.initialize().then(() => undefined, MWError.fromUnknown);
    // Also after a failure: the error page needs its colours and its language too.
    await this.presentation.initialize();
    if (failure) {
      boProxy.reporter.notifyUIEvent(UIEvent.StartUpFailed, { error: failure });
      throw failure;
    }
    // The middleware stays locked until a sign-in has been tried, and the start that replaces this one waits for it.
    if (run !== this.run) return mw.initializationMutex.unlock();
    if (isUpdateNeeded()) {
      mw.initializationMutex.unlock();
      return this.enter(AppState.ForceUpdate);
    }

    this.update({ username: this.status.username || (mw.customer.getSavedCredentials()?.username ?? '') });
    Profiler.entry(initializeProfilerTag, 'begin autologin');
    await mw.bo.autologin().catch((error: unknown) => {
      if (isErrorOfType(error, MWErrorType.SSONoCredentials)) return;
      Log.error(TAG, 'initMW: autologin failed', error);
      boProxy.reporter.notifyUIEvent(UIEvent.LoginFailed, { error: MWError.fromUnknown(error) });
    });
  }

  private subscribe(): void {
    this.subscriptions = [this.presentation.connect(), ...this.wireEvents()];
  }

  private wireEvents(): Unsubscribe[] {
    return [
      mw.bo.on(BackOfficeEvent.LoginRequired, () => this.onLoginRequired()),
      mw.bo.on(BackOfficeEvent.LoginError, (error) => this.onLoginError(error)),
      mw.bo.on(BackOfficeEvent.LoggedIn, () => {
        if (this.status.appState === AppState.LoginScreen) this.enter(AppState.Loading);
        this.fetchMenu();
      }),
      mw.bo.on(BackOfficeEvent.Relogin, this.reinitialize),
      mw.bo.on(BackOfficeEvent.LoggedOut, () => this.onLoggedOut()),
      // Every tab shows the viewer whose sign-in is stored, or the form.
      asyncStorage.onOwnerLost(() => this.onLoggedOut()),
      mw.bo.on(BackOfficeEvent.BackOfficeUnavailable, (error) => {
        // A running application keeps its picture and its place; whoever sent the request reports its failure.
        const { appState } = this.status;
        if (appState !== AppState.Ready && appState !== AppState.LoginScreen) this.fail(error);
      }),
      mw.customer.on(CustomerEvent.UILanguageChanged, ({ to }) => {
        this.languageChange = this.presentation.changeLanguage(to);
      }),
      mw.userAgreement.on(UserAgreementEvent.UidUsageAgreementRequired, () => {
        this.enter(AppState.Loading);
        this.update({ isAgreementRequired: true });
      }),
      mw.on(MWEvent.Initialized, () => void this.onInitialized()),
      ...onBlockingError((error) => this.fail(error)),
    ];
  }

  /** Beside the rest of the start. The built-in menu serves until the operator's is there. */
  private fetchMenu(): void {
    const { run } = this;
    const show = (menu: Menu) => run === this.run && this.update({ menu });
    mw.cms.getMainMenu().then(show, (error: unknown) => Log.error(TAG, 'Fetching the main menu failed', error));
  }

  private onLoginRequired(): void {
    if (!this.blockingError) this.enter(AppState.LoginScreen);
  }

  private onLoginError(error: MWError): void {
    const isOfCode = this.pendingCodeLogins > 0 && !this.isFormLoginPending;
    // The form would tell a viewer whose stored sign-in merely couldn't be checked that it is gone.
    const isStoredLoginUnchecked = !isOfCode && !this.isFormLoginPending && isOutage(error);
    if (isStoredLoginUnchecked || error.type === MWErrorType.AccountNotActivated) this.fail(error);
    // A code's own panel tells that it is spent, and offers a new one.
    else if (!isOfCode) this.update({ authError: this.isFormLoginPending ? error : asStoredLoginError(error) });
  }

  private onLoggedOut(): void {
    this.update({ username: '', authError: undefined });
    this.enter(AppState.Loading);
    this.restart();
  }

  private async onInitialized(): Promise<void> {
    const { run } = this;
    // The home screen is to appear in the profile's language, not to turn round after its first frame.
    await this.languageChange;
    if (run === this.run && this.status.appState !== AppState.Ready) await this.presentation.awaitFirstScreen();
    const { blockingError } = this;
    if (run !== this.run || (blockingError && !isOutage(blockingError))) return;
    if (!this.status.menu) this.update({ menu: mw.cms.getBuiltInMainMenu() });
    this.enter(AppState.Ready);
    void mw.confirmStart();
  }

  private fail(appError: MWError): void {
    Log.error(TAG, 'The application is blocked', appError);
    // The first error is the cause and decides the way on; only an outage may be told again, more exactly.
    const { blockingError } = this;
    if (blockingError && !(isOutage(blockingError) && isOutage(appError))) return;
    this.update({ appState: AppState.AppError, appError, isSigningIn: false, isRetrying: false });
    if (isOutage(appError)) this.autoRetry.schedule();
  }

  private enter(appState: AppState): void {
    this.autoRetry.reset();
    this.update({ appState, appError: undefined, isSigningIn: false, isRetrying: false, isAgreementRequired: false });
  }

  private update(change: Partial<AppStatus>): void {
    this.status = { ...this.status, ...change };
    this.changes.notify('changed');
  }
}

/** Nothing was typed, so the form must not speak of a wrong password. */
function asStoredLoginError(error: MWError): MWError {
  if (error.type !== MWErrorType.SSOUnauthorized) return error;
  return new MWError(MWErrorType.SSOInvalidToken).setUnderlyingError(error);
}
