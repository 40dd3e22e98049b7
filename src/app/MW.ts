import { BackOfficeEvent } from '../backoffice/core/backOfficeEvents';
import { boProxy } from '../backoffice/core/boProxy';
import { lastAnswers } from '../backoffice/core/lastAnswers';
import { locationService } from '../backoffice/core/location/locationService';
import type { Unsubscribe } from '../core/EventEmitter';
import { EventEmitter } from '../core/EventEmitter';
import { MWError } from '../core/errors';
import { MWErrorType } from '../core/errorTypes';
import { loadCode } from '../core/loadCode';
import { Log } from '../core/log';
import type { MWEvents, MWModulesEmitterEvents } from '../core/mwEvents';
import { MWEvent, MWInitializationState, MWModulesEmitterEvent } from '../core/mwEvents';
import { SECOND_MS } from '../core/time';
import { delay, waitAtMost } from '../core/timers';
import { PCPolicy } from '../model/parental/PCPolicy';
import { asyncStorage } from '../platform/asyncStorage';
import { DeviceManager } from '../platform/DeviceManager';
import { deviceInfo } from '../platform/deviceInfo';
import { NetworkConnectionEventNotifier } from '../platform/NetworkConnectionEventNotifier';
import { ZorvanAppStateEventType } from '../platform/platformEvents';
import { platformServices } from '../platform/platformServices';
import { WakeupDetector } from '../platform/WakeupDetector';
import { zorvanAppState } from '../platform/zorvanAppState';
import { preloadCdnLibrary } from '../playback/cdn/preloadCdnLibrary';
import { NativePlaybackEventProxy } from '../playback/NativePlaybackEventProxy';
import { PopupNotification } from '../services/alerts/PopupNotification';
import { CacheType } from '../services/catalog/catalogEvents';
import { Profiler } from '../services/developer/Profiler';
import { Language } from '../services/Language';
import { liveEventStatusUpdater } from '../services/liveEvents/liveEventStatusUpdater';
import { notificationsModule } from '../services/system/notificationsModule';
import type { CastReceiverOptions } from './castReceiver';
import { builtInSelection } from './config/builtInLayers';
import type { BaseConfig, FeatureSelection } from './config/layers';
import { ExternalCookiesHandler } from './ExternalCookiesHandler';
import { MWInitializationMutex } from './MWInitializationMutex';
import type { ChainFailureEvent } from './PostLoginChain';
import { PostLoginChain } from './PostLoginChain';
import type { Services } from './Services';
import { createServices, dropListenersOfServices, uninitializeServices } from './Services';
import { SessionKeeper } from './SessionKeeper';

const TAG = 'MW';

/** Its tries can take a minute. Whoever needs the country hears of it when it comes. */
const LOCATION_PATIENCE_MS = 1.5 * SECOND_MS;

/** The first frame goes first, and what the rows in sight ask for is still answered at once. */
const CONFIRM_AFTER_MS = 0.5 * SECOND_MS;
/** A start that owes nothing only keeps its own answers. By then the rows in sight have loaded. */
const KEEP_AFTER_MS = 5 * SECOND_MS;

const logFailure = (text: string) => (error: unknown) => Log.error(TAG, text, error);

/** Owns the services, starts them and replaces them. Everybody reaches it as `mw`. */
export class MW extends EventEmitter<MWEvents> {
  /** The one emitter that is never cleared: it tells when to subscribe to the others again. */
  readonly modulesEmitter = new EventEmitter<MWModulesEmitterEvents>();
  readonly initializationMutex = new MWInitializationMutex();
  readonly language = new Language();
  readonly externalCookiesHandler = new ExternalCookiesHandler(() => this.configuration.externalCookiesDomain);
  readonly popupNotifications = new PopupNotification();
  readonly wakeupDetector = new WakeupDetector();
  readonly liveEventStatusUpdater = liveEventStatusUpdater;
  private services: Services = createServices(this.externalCookiesHandler, this.wakeupDetector);
  readonly networkConnectionManager = new NetworkConnectionEventNotifier({
    networkStateRefreshDelayInMS: this.configuration.networkConnectionRefreshDelayInMS,
  });
  /** Empty on every device but a cast receiver. */
  options: CastReceiverOptions = {};

  private initializationState = MWInitializationState.NotInitialized;
  private backOfficeConfigurationInitialized = false;
  private readonly sessionKeeper = new SessionKeeper();
  private readonly initializeListeners: Unsubscribe[] = [];
  private stopFollowingAppState?: Unsubscribe;
  /** Ends when the country is known, or has been waited for long enough. */
  private countryLookUp?: Promise<void>;

  get configuration() {
    return this.services.configuration;
  }

  get bo() {
    return this.services.bo;
  }

  get customer() {
    return this.services.customer;
  }

  get catalog() {
    return this.services.catalog;
  }

  get pvr() {
    return this.services.pvr;
  }

  get eas() {
    return this.services.eas;
  }

  get players() {
    return this.services.players;
  }

  get cms() {
    return this.services.cms;
  }

  get system() {
    return this.services.system;
  }

  get userAgreement() {
    return this.services.userAgreement;
  }

  get downloadManager() {
    return this.services.downloadManager;
  }

  get adService() {
    return this.services.adService;
  }

  get payment() {
    return this.services.payment;
  }

  get subscriptions() {
    return this.services.subscriptions;
  }

  get inactivityMonitor() {
    return this.services.inactivityMonitor;
  }

  get isInitialized(): boolean {
    return this.initializationState === MWInitializationState.Initialized;
  }

  get isConfigurationInitialized(): boolean {
    return this.backOfficeConfigurationInitialized;
  }

  /**
   * Everything that needs no viewer. The caller goes on with `bo.autologin()`: the mutex stays locked until that has
   * led to "initialized", to a failure or to a question for the viewer.
   */
  async initialize(): Promise<void> {
    await this.acquireMutex('initialize');
    this.initializationState = MWInitializationState.InitializationInProgress;
    try {
      this.removeInitializeListeners();
      if (Profiler.enabled) {
        const { initializeProfiler } = await loadCode(import('../services/developer/initializeProfiler'));
        this.initializeListeners.push(initializeProfiler());
      }
      // Another tab may have put the next viewer's items in the place of those that this one has read.
      await asyncStorage.initialize();
      await this.system.initialize();
      NativePlaybackEventProxy.getInstance().setPlayers(this.players);
      this.followDevice();
      this.connectInitializeListeners();
      await this.setUpBackOffice(builtInSelection);
      // Beside the texts, the sign-in and the account: only the profile's line-up waits for it.
      void this.startLocationService();
      await Promise.all([
        deviceInfo.applyConfiguration(this.configuration),
        this.cms.initializeI18N().catch(logFailure('I18N initialization failed')),
      ]);
      if (!deviceInfo.isDeviceSupported()) throw new MWError(MWErrorType.DeviceNotSupported);
      this.inactivityMonitor.initialize(this.configuration);
    } catch (error) {
      Log.info(TAG, 'initialize: unlocking mutex after failed initialization');
      this.initializationMutex.unlock();
      throw MWError.fromUnknown(error);
    } finally {
      // Also after a failure: the error screen offers to sign out, and that must not cost the device its id.
      this.registerCrossLoginDataProviders();
    }
  }

  async initializeBackOffice(selection = builtInSelection): Promise<void> {
    await this.setUpBackOffice(selection);
    await this.startLocationService();
  }

  /** The receiver's host signs in afterwards, and hears "initialized" or "initializationFailed". */
  async initializeCastReceiver(
    options: CastReceiverOptions = {},
    selection = builtInSelection,
    baseConfig?: BaseConfig,
  ): Promise<void> {
    Log.info(TAG, 'baseInitalize', options);
    if (this.initializationState !== MWInitializationState.NotInitialized) {
      return Log.info(TAG, 'mw should not be initialized in current state', this.initializationState);
    }
    this.initializationState = MWInitializationState.InitializationInProgress;
    if (baseConfig) this.configuration.overrideBaseConfig(baseConfig);
    this.options = options;
    if (options.customerId) this.customer.id = options.customerId;
    NativePlaybackEventProxy.getInstance().setPlayers(this.players);
    this.removeInitializeListeners();
    this.initializeListeners.push(
      this.bo.on(BackOfficeEvent.BackOfficeChanged, () => this.onBackOfficeChanged()),
      this.bo.on(BackOfficeEvent.LoggedIn, () => void this.onReceiverLoggedIn()),
    );
    await this.initializeBackOffice(selection);
  }

  /** Replaces the services. Every listener on them and on the middleware is gone afterwards. */
  async uninitialize(): Promise<void> {
    await this.acquireMutex('uninitialize');
    // A start that comes to nothing must not begin again in the same way.
    lastAnswers.stopServing();
    try {
      this.backOfficeConfigurationInitialized = false;
      this.stopFollowingAppState?.();
      this.removeInitializeListeners();
      this.clearOnLogoutInProgress();
      this.networkConnectionManager.clear();
      await uninitializeServices(this.services);
      this.clear();
      DeviceManager.getInstance().unintialize();
      this.services = createServices(this.externalCookiesHandler, this.wakeupDetector);
      PCPolicy.reset();
      this.initializationState = MWInitializationState.NotInitialized;
    } finally {
      this.initializationMutex.unlock();
    }
    this.modulesEmitter.notify(MWModulesEmitterEvent.Reinitialized);
  }

  /** For a new interface over a middleware that still runs: drops the old one's listeners, and keeps all data. */
  async reconnectExternalListeners(): Promise<void> {
    await this.acquireMutex('reconnectExternalListeners');
    try {
      // First: a chain that heard an event during the wait would free the mutex.
      this.removeInitializeListeners();
      await this.players.uninitialize();
      this.removeNetworkRelatedListeners();
      this.networkConnectionManager.clear();
      // The country belongs to the device, not to an interface.
      locationService.connectListeners();
      dropListenersOfServices(this.services);
      this.clear();
      this.connectListeners();
    } finally {
      this.initializationMutex.unlock();
    }
    this.modulesEmitter.notify(MWModulesEmitterEvent.ReconnectListeners);
  }

  /** The first screen stands: whatever it owes to the last start is asked again. Never rejects. */
  async confirmStart(): Promise<void> {
    const { services } = this;
    try {
      await delay(lastAnswers.isServing ? CONFIRM_AFTER_MS : KEEP_AFTER_MS);
      const { confirmStart } = await import('./confirmStart');
      if (services === this.services) confirmStart();
    } catch (error) {
      Log.error(TAG, 'Confirming the start failed', error);
    }
  }

  /** Never rejects. */
  async refreshCatalogCacheAndValidatePlayingMedia(): Promise<void> {
    const { catalog, players } = this;
    await catalog
      .refreshCache(CacheType.Channels, CacheType.EPG, CacheType.Content, CacheType.Products)
      .then(() => players.inUse.main?.validatePlayingMedia().catch(logFailure('Error while validating playing media:')))
      .catch(logFailure('Refresh catalog cache failed'));
  }

  private async acquireMutex(operation: string): Promise<void> {
    const mustWait = this.initializationMutex.locked;
    Log.info(TAG, operation);
    if (mustWait) Log.info(TAG, `${operation}: waiting for mutex to be unlocked`);
    await this.initializationMutex.acquire();
    if (mustWait) Log.info(TAG, `${operation}: mutex unlocked`);
  }

  private followDevice(): void {
    zorvanAppState.initialize({ beforeAppActive: () => this.networkConnectionManager.refreshNetworkState() });
    this.stopFollowingAppState?.();
    this.stopFollowingAppState = zorvanAppState.addEventListener(ZorvanAppStateEventType.Change, (state) =>
      this.sessionKeeper.onAppStateChanged(state),
    ).remove;
    // At each start, since a sign-out switches them off.
    if (this.configuration.pushNotificationsEnabled) {
      notificationsModule.initialize().catch(logFailure('Push notifications failed to start'));
    }
  }

  private async setUpBackOffice(selection: FeatureSelection): Promise<void> {
    await this.bo.initialize(selection, this.options);
    this.backOfficeConfigurationInitialized = true;
    const { googleTagManagerTagId, nanoCDNConfiguration } = this.configuration;
    if (googleTagManagerTagId) platformServices.tagManager?.initialize(googleTagManagerTagId);
    this.system.initializeNanoCDN(nanoCDNConfiguration).catch(logFailure('initializeNanoCDN failed'));
    preloadCdnLibrary();
  }

  private startLocationService(): Promise<void> {
    const { configuration, networkConnectionManager, bo } = this;
    const lookUp = locationService.initialize(configuration.locationServiceURL, networkConnectionManager, bo);
    this.countryLookUp = waitAtMost(LOCATION_PATIENCE_MS, lookUp);
    return this.countryLookUp;
  }

  private registerCrossLoginDataProviders(): void {
    // These two are replaced while the back office lives.
    const payment = { getCrossLoginData: () => this.payment.getCrossLoginData() };
    const sso = { getCrossLoginData: async () => (boProxy.initialized ? boProxy.sso.getCrossLoginData() : []) };
    for (const provider of [this.cms, payment, sso, asyncStorage, this.userAgreement]) {
      this.bo.registerCrossLoginDataProvider(provider);
    }
  }

  private connectListeners(): void {
    this.startNotifications();
    this.connectInitializeListeners();
    if (!this.bo.isLoggedIn) return;
    this.sessionKeeper.connectLoggedInListeners();
    this.customer.connectListeners();
    this.catalog.addCustomerEventListeners(this.customer);
  }

  private connectInitializeListeners(): void {
    this.initializeListeners.push(
      this.bo.on(BackOfficeEvent.BackOfficeConfigChanged, () => this.onBackOfficeConfigChanged()),
      this.bo.on(BackOfficeEvent.BackOfficeChanged, () => this.onBackOfficeChanged()),
      this.bo.on(BackOfficeEvent.LogoutInProgress, () => this.clearOnLogoutInProgress()),
      // A listener, not a step: a fault in it must not keep the viewer out.
      this.on(MWEvent.Initialized, () => this.onInitialized()),
      this.createPostLoginChain().connect(),
    );
  }

  private removeInitializeListeners(): void {
    for (const unsubscribe of this.initializeListeners.splice(0)) unsubscribe();
  }

  private createPostLoginChain(): PostLoginChain {
    return new PostLoginChain(this.services, this.initializationMutex, {
      onLoggedIn: () => this.sessionKeeper.connectLoggedInListeners(),
      waitForCountry: () => (locationService.getCountryCode() ? undefined : this.countryLookUp),
      onRegistrationInitialized: () => this.notify(MWEvent.RegistrationInitialized),
      onInitialized: () => this.notifyInitialized(),
      onFailed: (event, error) => this.notifyInitializationError(event, error),
    });
  }

  private onInitialized(): void {
    void boProxy.reporter.handleLoginEvent();
    this.startNotifications();
  }

  private onBackOfficeChanged(): void {
    this.services.configuration = boProxy.bo.createConfiguration();
    // Another back office may use the other policy.
    PCPolicy.reset();
  }

  private onBackOfficeConfigChanged(): void {
    Log.debug(TAG, 'Location service reinitialization');
    locationService.uninitialize();
    void this.startLocationService();
    this.inactivityMonitor.stop();
    this.inactivityMonitor.initialize(this.configuration);
  }

  private async onReceiverLoggedIn(): Promise<void> {
    const { services } = this;
    try {
      await (await import('./castReceiver')).adoptSender(this.options);
      if (services === this.services) this.notifyInitialized();
    } catch (error) {
      Log.error(TAG, 'MW base initialization failed', error);
      if (services === this.services) {
        this.notifyInitializationError(MWEvent.InitializationFailed, MWError.fromUnknown(error));
      }
    }
  }

  private clearOnLogoutInProgress(): void {
    Log.info(TAG, 'clearOnLogoutInProgress');
    void boProxy.reporter.handleLogoutEvent();
    this.sessionKeeper.disconnect();
    this.popupNotifications.dropPending();
    this.removeNetworkRelatedListeners();
    if (this.configuration.uiStylingClearOnLogout) {
      this.cms.forgetStyling().catch(logFailure("The operator's look stays until the next one comes"));
    }
    if (this.configuration.pushNotificationsEnabled) {
      notificationsModule.uninitialize().catch(logFailure('Push notifications failed to stop'));
    }
  }

  private startNotifications(): void {
    boProxy.notificationsManager?.start();
    this.eas.initialize();
    this.popupNotifications.initialize();
  }

  private removeNetworkRelatedListeners(): void {
    Log.info(TAG, 'removeNetworkRelatedListeners');
    this.eas.uninitialize();
    this.popupNotifications.uninitialize();
    boProxy.notificationsManager?.stop();
    this.sessionKeeper.abortRenewals();
  }

  private notifyInitialized(): void {
    this.initializationState = MWInitializationState.Initialized;
    this.initializationMutex.unlock();
    this.notify(MWEvent.Initialized);
  }

  private notifyInitializationError(event: ChainFailureEvent, error: MWError): void {
    this.initializationState = MWInitializationState.NotInitialized;
    this.initializationMutex.unlock();
    if (lastAnswers.isServing) this.bo.notify(BackOfficeEvent.Relogin);
    else this.notify(event, error);
  }
}
