import { BackOfficeEvent } from '../backoffice/core/backOfficeEvents';
import { boProxy } from '../backoffice/core/boProxy';
import type { Unsubscribe } from '../core/EventEmitter';
import { EventEmitter } from '../core/EventEmitter';
import { MWError } from '../core/errors';
import { Log } from '../core/log';
import type { MWEvents, MWModulesEmitterEvents } from '../core/mwEvents';
import { MWEvent, MWInitializationState, MWModulesEmitterEvent } from '../core/mwEvents';
import { PCPolicy } from '../model/parental/PCPolicy';
import { asyncStorage } from '../platform/asyncStorage';
import { DeviceManager } from '../platform/DeviceManager';
import { NativePlaybackEventProxy } from '../playback/NativePlaybackEventProxy';
import { Language } from '../services/Language';
import { builtInSelection } from './config/builtInLayers';
import { Configuration } from './config/Configuration';
import { ExternalCookiesHandler } from './ExternalCookiesHandler';
import { MWInitializationMutex } from './MWInitializationMutex';
import type { ChainFailureEvent } from './PostLoginChain';
import { PostLoginChain } from './PostLoginChain';
import { createServices, uninitializeServices } from './Services';

const TAG = 'MW';

/** Owns the services, starts them and replaces them. Everybody reaches it as `mw`. */
export class MW extends EventEmitter<MWEvents> {
  /** The one emitter that is never cleared: it tells when to subscribe to the others again. */
  readonly modulesEmitter = new EventEmitter<MWModulesEmitterEvents>();
  readonly initializationMutex = new MWInitializationMutex();
  readonly language = new Language();
  readonly externalCookiesHandler = new ExternalCookiesHandler(() => this.configuration.externalCookiesDomain);

  private currentConfiguration = new Configuration();
  private services = createServices(this.externalCookiesHandler);
  private initializationState = MWInitializationState.NotInitialized;
  private backOfficeConfigurationInitialized = false;
  private readonly ownListeners: Unsubscribe[] = [];

  get configuration(): Configuration {
    return this.currentConfiguration;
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

  get players() {
    return this.services.players;
  }

  get cms() {
    return this.services.cms;
  }

  get userAgreement() {
    return this.services.userAgreement;
  }

  get subscriptions() {
    return this.services.subscriptions;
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
    Log.info(TAG, 'initialize');
    await this.initializationMutex.acquire();
    this.initializationState = MWInitializationState.InitializationInProgress;
    try {
      NativePlaybackEventProxy.getInstance().setPlayers(this.players);
      this.removeOwnListeners();
      this.followBackOffice();
      await this.bo.initialize(builtInSelection);
      this.backOfficeConfigurationInitialized = true;
      await this.cms.initializeI18N().catch((error) => Log.error(TAG, 'I18N initialization failed', error));
      this.connectPostLoginChain();
    } catch (error) {
      Log.info(TAG, 'initialize: unlocking mutex after failed initialization');
      this.initializationMutex.unlock();
      throw MWError.fromUnknown(error);
    } finally {
      // Also after a failure: the error screen offers to sign out, and that must not cost the device its id.
      this.registerCrossLoginDataProviders();
    }
  }

  /** Replaces the services. Every listener on them and on the middleware is gone afterwards. */
  async uninitialize(): Promise<void> {
    Log.info(TAG, 'uninitialize');
    await this.initializationMutex.acquire();
    try {
      this.removeOwnListeners();
      this.backOfficeConfigurationInitialized = false;
      await uninitializeServices(this.services);
      this.clear();
      DeviceManager.getInstance().unintialize();
      this.setConfiguration(new Configuration());
      this.services = createServices(this.externalCookiesHandler);
      this.initializationState = MWInitializationState.NotInitialized;
    } finally {
      this.initializationMutex.unlock();
    }
    this.modulesEmitter.notify(MWModulesEmitterEvent.Reinitialized);
  }

  private registerCrossLoginDataProviders(): void {
    const providers = [this.cms, ...(boProxy.initialized ? [boProxy.sso] : []), asyncStorage, this.userAgreement];
    for (const provider of providers) this.bo.registerCrossLoginDataProvider(provider);
  }

  private followBackOffice(): void {
    this.ownListeners.push(
      this.bo.on(BackOfficeEvent.BackOfficeChanged, () => this.setConfiguration(boProxy.bo.createConfiguration())),
    );
  }

  private connectPostLoginChain(): void {
    const chain = new PostLoginChain(this.services, this.initializationMutex, {
      onInitialized: () => this.notifyInitialized(),
      onFailed: (event, error) => this.notifyInitializationError(event, error),
    });
    chain.connect();
    this.ownListeners.push(() => chain.disconnect());
  }

  private removeOwnListeners(): void {
    for (const unsubscribe of this.ownListeners.splice(0)) unsubscribe();
  }

  private setConfiguration(configuration: Configuration): void {
    this.currentConfiguration = configuration;
    PCPolicy.reset();
  }

  private notifyInitialized(): void {
    this.initializationState = MWInitializationState.Initialized;
    this.initializationMutex.unlock();
    this.notify(MWEvent.Initialized);
  }

  private notifyInitializationError(event: ChainFailureEvent, error: MWError): void {
    this.initializationState = MWInitializationState.NotInitialized;
    this.initializationMutex.unlock();
    this.notify(event, error);
  }
}
