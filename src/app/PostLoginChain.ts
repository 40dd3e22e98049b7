import { BackOfficeEvent } from '../backoffice/core/backOfficeEvents';
import { boProxy } from '../backoffice/core/boProxy';
import { CMS_PATIENCE_MS } from '../cms/patience';
import type { Unsubscribe } from '../core/EventEmitter';
import { isErrorOfType, MWError } from '../core/errors';
import { MWErrorType } from '../core/errorTypes';
import { Log } from '../core/log';
import { mw } from '../core/mw';
import { MWEvent } from '../core/mwEvents';
import { waitAtMost } from '../core/timers';
import { DeviceManager } from '../platform/DeviceManager';
import { isMobile } from '../platform/flags';
import { drmFactory } from '../playback/drm/drmFactory';
import { CacheType } from '../services/catalog/catalogEvents';
import { CustomerEvent } from '../services/customer/customerEvents';
import { initializeProfilerTag, Profiler } from '../services/developer/Profiler';
import { SystemNotification } from '../services/downloads/SystemNotification';
import { liveEventStatusUpdater } from '../services/liveEvents/liveEventStatusUpdater';
import { DefaultPaymentModule } from '../services/payment/DefaultPaymentModule';
import { ReasonForCheckingSubscription, SubscriptionEvent } from '../services/subscriptions/subscriptionEvents';
import { UserAgreementEvent } from '../services/userAgreementEvents';
import type { MWInitializationMutex } from './MWInitializationMutex';
import type { Services } from './Services';

const TAG = 'MW';

export type ChainFailureEvent = MWEvent.InitializationFailed | MWEvent.BoInvalidCustomerID;

export interface ChainListener {
  onLoggedIn(): void;
  /** Never rejects, and never takes long. */
  waitForCountry(): Promise<void> | undefined;
  /** The account must finish its registration, and then signs in again. */
  onRegistrationInitialized(): void;
  /** A run that is not broken off calls one of these two, once. */
  onInitialized(): void;
  onFailed(event: ChainFailureEvent, error: MWError): void;
}

/** Stands for one pass through the steps. A step looks at it after each wait, and does nothing once it is over. */
interface Run {
  isOver: boolean;
  readonly listeners: Unsubscribe[];
}

type Step = (this: PostLoginChain, run: Run) => Promise<void>;

const mark = (milestone: string) => Profiler.entry(initializeProfilerTag, milestone);

/**
 * Leads from a sign-in to "initialized". Each step is started by the event that the step before it causes, so where
 * the viewer must act (agree, free a device, renew, choose a profile) the chain simply waits for that event.
 */
export class PostLoginChain {
  private run?: Run;

  constructor(
    private readonly services: Services,
    private readonly mutex: MWInitializationMutex,
    private readonly listener: ChainListener,
  ) {}

  connect(): Unsubscribe {
    const { bo } = this.services;
    // Over a session that runs, a step would take its place again when its event comes for another reason.
    if (!mw.isInitialized) this.beginRun();
    const listeners = [
      bo.on(BackOfficeEvent.LoggedIn, () => this.runStep(this.beginRun(), this.prepareSession, 'setParameters')),
      bo.on(BackOfficeEvent.LogoutInProgress, () => {
        this.endRun();
        this.mutex.unlock();
      }),
      this.connectRegistration(),
    ];
    return () => {
      for (const unsubscribe of listeners) unsubscribe();
    };
  }

  private connectRegistration(): Unsubscribe {
    const stopListening = this.services.bo.on(BackOfficeEvent.LoggedInRegistrationIncomplete, () =>
      this.runStep(this.beginRun(), this.prepareRegistration, 'setParameters'),
    );
    return () => {
      stopListening();
      this.endRun();
    };
  }

  private beginRun(): Run {
    this.endRun();
    const { userAgreement, customer, subscriptions } = this.services;
    // The mutex must hear each event first: a step may ask for the viewer at once, and a later lock would stay.
    const run: Run = { isOver: false, listeners: this.mutex.attachListeners(this.services) };
    const start = (step: Step, name: string, failureText?: string) => () => this.runStep(run, step, name, failureText);
    run.listeners.push(
      userAgreement.once(
        UserAgreementEvent.UidUsageAgreementConfirmed,
        start(this.loadCustomer, 'customer initialization'),
      ),
      customer.once(CustomerEvent.CustomerDataLoaded, start(this.applyStylingAndRegisterDevice, 'device registration')),
      customer.once(
        CustomerEvent.DeviceRegistered,
        start(this.checkSubscription, 'Checking subscription status', 'Checking subscription status failed'),
      ),
      subscriptions.once(
        SubscriptionEvent.SubscriptionStatusValid,
        start(this.chooseProfile, 'Customer profiles initialization', 'Customer profiles initialization failed'),
      ),
      customer.once(CustomerEvent.ProfileChangeFinished, start(this.preloadData, 'data preload')),
    );
    this.run = run;
    return run;
  }

  private endRun(): void {
    if (!this.run) return;
    this.run.isOver = true;
    for (const unsubscribe of this.run.listeners.splice(0)) unsubscribe();
  }

  private runStep(run: Run, step: Step, name: string, failureText = 'MW initialization failed'): void {
    step.call(this, run).catch((error) => {
      if (run.isOver) return;
      Log.error(TAG, failureText, error);
      mark(`initializationFailed: ${name}`);
      this.endRun();
      const isCustomerRefused = isErrorOfType(error, MWErrorType.BOInvalidCustomerID);
      const event = isCustomerRefused ? MWEvent.BoInvalidCustomerID : MWEvent.InitializationFailed;
      this.listener.onFailed(event, MWError.fromUnknown(error));
    });
  }

  private async prepareSession(run: Run): Promise<void> {
    const { configuration, userAgreement } = this.services;
    mark('loggedIn');
    setDeviceId();
    liveEventStatusUpdater.initialize();
    if (configuration.isDownloadEnabled) await SystemNotification.initialize();
    if (run.isOver) return;
    this.listener.onLoggedIn();
    await this.prepareAccount(run);
    if (!run.isOver) await userAgreement.checkUidUsageAgreement();
  }

  private async prepareRegistration(run: Run): Promise<void> {
    mark('loggedInRegistrationIncomplete');
    setDeviceId();
    await this.prepareAccount(run);
    await this.services.payment.waitForMethodsIfSelling();
    if (run.isOver) return;
    Log.debug(TAG, 'loggedInRegistrationIncomplete: unlocking mutex');
    this.mutex.unlock();
    this.listener.onRegistrationInitialized();
  }

  /** As much as it takes to pay, which a registration may ask for. */
  private async prepareAccount(run: Run): Promise<void> {
    const { services } = this;
    mark('begin bo set');
    await services.bo.setParameters();
    if (run.isOver) return;
    mark('begin bo set end');
    services.payment = new DefaultPaymentModule();
    await services.subscriptions.initialize();
  }

  private async loadCustomer(): Promise<void> {
    await this.services.customer.initialize();
  }

  private async applyStylingAndRegisterDevice(run: Run): Promise<void> {
    const { cms, customer } = this.services;
    // The look is no reason to keep a viewer out: a styling that is late is applied when it comes.
    await waitAtMost(
      CMS_PATIENCE_MS,
      cms
        .setCustomerStyling(customer.stylingName)
        .catch((error) => Log.error(TAG, 'set customer styling failed', error)),
    );
    if (run.isOver) return;
    try {
      await customer.registerDevice();
    } catch {
      if (run.isOver) return;
      // The customer service has told why. The run stays open for a registration that succeeds later.
      Log.error(TAG, 'onCustomerDataLoaded: device registration failed, unlocking mutex');
      this.mutex.unlock();
    }
  }

  private async checkSubscription(): Promise<void> {
    await this.services.subscriptions.checkSubscriptionStatus(
      ReasonForCheckingSubscription.RenewSubscriptionAfterLoginRequired,
    );
  }

  private async chooseProfile(run: Run): Promise<void> {
    const { customer } = this.services;
    // The line-up and the ratings depend on it, and a profile is the first to read them.
    await this.listener.waitForCountry();
    if (run.isOver) return;
    customer.setLoadLastUsedProfileOnInit(isMobile);
    await customer.initProfiles();
  }

  private async preloadData(run: Run): Promise<void> {
    const { catalog, customer, pvr, downloadManager } = this.services;
    mark('data preload start');
    await Promise.all([drmFactory.initialize().then(() => mark('drm initialize end')), catalog.getAllChannels()]);
    if (run.isOver) return;
    catalog
      .refreshCache(CacheType.EPG)
      // A teardown meanwhile has stopped the timers of this one, and nobody would stop them again.
      .then(() => pvr === mw.pvr && mw.bo.isLoggedIn && pvr.initialize())
      .catch((error) => Log.error(TAG, 'refreshEPG failed', error));
    mark('refresh npvr start');
    catalog.addCustomerEventListeners(customer);
    downloadManager.initialize().catch(logDownloadsFailure);
    this.endRun();
    this.listener.onInitialized();
  }
}

function setDeviceId(): void {
  DeviceManager.getInstance().setId(boProxy.bo.generateCpeId());
  mark('set deviceId');
}

function logDownloadsFailure(error: unknown): void {
  if (isErrorOfType(error, MWErrorType.NotImplemented, MWErrorType.NotSupported)) {
    Log.info(TAG, 'DownloadManager is not supported on this device');
  } else {
    Log.error(TAG, 'DownloadManager initialization failed:', error);
  }
}
