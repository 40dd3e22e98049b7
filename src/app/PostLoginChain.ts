import { BackOfficeEvent } from '../backoffice/core/backOfficeEvents';
import { boProxy } from '../backoffice/core/boProxy';
import { CMS_PATIENCE_MS } from '../cms/patience';
import type { Unsubscribe } from '../core/EventEmitter';
import { isErrorOfType, MWError, notSupported } from '../core/errors';
import { MWErrorType } from '../core/errorTypes';
import { Log } from '../core/log';
import { MWEvent } from '../core/mwEvents';
import { waitAtMost } from '../core/timers';
import { DeviceManager } from '../platform/DeviceManager';
import { isMobile } from '../platform/flags';
import { CacheType } from '../services/catalog/catalogEvents';
import { CustomerEvent } from '../services/customer/customerEvents';
import { ReasonForCheckingSubscription, SubscriptionEvent } from '../services/subscriptionEvents';
import { UserAgreementEvent } from '../services/userAgreementEvents';
import type { MWInitializationMutex } from './MWInitializationMutex';
import type { Services } from './Services';

const TAG = 'MW';
const FAILED = 'MW initialization failed';

export type ChainFailureEvent = MWEvent.InitializationFailed | MWEvent.BoInvalidCustomerID;

/** A run that is not broken off calls one of the two, once. */
export interface ChainOutcome {
  onInitialized(): void;
  onFailed(event: ChainFailureEvent, error: MWError): void;
}

/** Stands for one pass through the steps. A step looks at it after each wait, and does nothing once it is over. */
interface Run {
  isOver: boolean;
  readonly listeners: Unsubscribe[];
}

type Step = (this: PostLoginChain, run: Run) => Promise<void>;

/**
 * Leads from a sign-in to "initialized". Each step is started by the event that the step before it causes, so where
 * the viewer must act (agree, free a device, renew, choose a profile) the chain simply waits for that event.
 */
export class PostLoginChain {
  private run?: Run;
  private readonly listeners: Unsubscribe[] = [];

  constructor(
    private readonly services: Services,
    private readonly mutex: MWInitializationMutex,
    private readonly outcome: ChainOutcome,
  ) {}

  connect(): void {
    const { bo } = this.services;
    this.beginRun();
    this.listeners.push(
      bo.on(BackOfficeEvent.LoggedIn, () => this.runStep(this.beginRun(), this.prepareSession, FAILED)),
      bo.on(BackOfficeEvent.LoggedInRegistrationIncomplete, () => {
        this.fail(notSupported('Finishing the registration of an account'), FAILED);
      }),
      bo.on(BackOfficeEvent.LogoutInProgress, () => {
        this.endRun();
        this.mutex.unlock();
      }),
    );
  }

  disconnect(): void {
    this.endRun();
    for (const unsubscribe of this.listeners.splice(0)) unsubscribe();
  }

  private beginRun(): Run {
    this.endRun();
    const { userAgreement, customer, subscriptions } = this.services;
    // The mutex must hear each event first: a step may ask for the viewer at once, and a later lock would stay.
    const run: Run = { isOver: false, listeners: this.mutex.attachListeners(this.services) };
    const start =
      (step: Step, failureText = FAILED) =>
      () =>
        this.runStep(run, step, failureText);
    run.listeners.push(
      userAgreement.once(UserAgreementEvent.UidUsageAgreementConfirmed, start(this.loadCustomer)),
      customer.once(CustomerEvent.CustomerDataLoaded, start(this.applyStylingAndRegisterDevice)),
      customer.once(
        CustomerEvent.DeviceRegistered,
        start(this.checkSubscription, 'Checking subscription status failed'),
      ),
      subscriptions.once(
        SubscriptionEvent.SubscriptionStatusValid,
        start(this.chooseProfile, 'Customer profiles initialization failed'),
      ),
      customer.once(CustomerEvent.ProfileChangeFinished, start(this.preloadData)),
    );
    this.run = run;
    return run;
  }

  private endRun(): void {
    if (!this.run) return;
    this.run.isOver = true;
    for (const unsubscribe of this.run.listeners.splice(0)) unsubscribe();
  }

  private runStep(run: Run, step: Step, failureText: string): void {
    step.call(this, run).catch((error) => {
      if (!run.isOver) this.fail(error, failureText);
    });
  }

  private fail(error: unknown, text: string): void {
    Log.error(TAG, text, error);
    this.endRun();
    const isCustomerRefused = isErrorOfType(error, MWErrorType.BOInvalidCustomerID);
    const event = isCustomerRefused ? MWEvent.BoInvalidCustomerID : MWEvent.InitializationFailed;
    this.outcome.onFailed(event, MWError.fromUnknown(error));
  }

  private async prepareSession(run: Run): Promise<void> {
    DeviceManager.getInstance().setId(boProxy.bo.generateCpeId());
    await this.services.bo.setParameters();
    if (run.isOver) return;
    await this.services.userAgreement.checkUidUsageAgreement();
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

  private async chooseProfile(): Promise<void> {
    const { customer } = this.services;
    customer.setLoadLastUsedProfileOnInit(isMobile);
    await customer.initProfiles();
  }

  private async preloadData(run: Run): Promise<void> {
    const { catalog } = this.services;
    await catalog.getAllChannels();
    if (run.isOver) return;
    catalog.refreshCache(CacheType.EPG).catch((error) => Log.error(TAG, 'refreshEPG failed', error));
    this.endRun();
    this.outcome.onInitialized();
  }
}
