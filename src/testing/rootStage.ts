import { vi } from 'vitest';
import type { MW } from '../app/MW';
import { MWInitializationMutex } from '../app/MWInitializationMutex';
import type { Services } from '../app/Services';
import type { BackOfficeEvents } from '../backoffice/core/backOfficeEvents';
import { BackOfficeEvent } from '../backoffice/core/backOfficeEvents';
import { boProxy } from '../backoffice/core/boProxy';
import { Menu } from '../cms/Menu';
import type { Unsubscribe } from '../core/EventEmitter';
import { EventEmitter } from '../core/EventEmitter';
import { MWError } from '../core/errors';
import { MWErrorType } from '../core/errorTypes';
import { bindMiddleware } from '../core/mw';
import type { MWEvents } from '../core/mwEvents';
import { MWEvent } from '../core/mwEvents';
import { delay } from '../core/timers';
import type { ConsentDefinition } from '../model/account/customer';
import { bindFakePlatform } from '../platform/fake/fakePlatform';
import { ReportersBuilder } from '../reporting/ReportersBuilder';
import type { CatalogEvents } from '../services/catalog/catalogEvents';
import type { CustomerEvents } from '../services/customer/customerEvents';
import { CustomerEvent } from '../services/customer/customerEvents';
import type { Profile } from '../services/profile/Profile';
import type { SubscriptionEvents } from '../services/subscriptions/subscriptionEvents';
import { FirstBootAction } from '../services/system/FirstBootAction';
import type { UserAgreementEvents } from '../services/userAgreementEvents';
import { UserAgreementEvent } from '../services/userAgreementEvents';
import { AppRoot } from '../shell/AppRoot';
import { bindFakeAdapters } from './fakeAdapters';
import { plainPresentation } from './plainPresentation';

export const parent = { id: 'parent', uiLanguage: 'he' } as Profile;
export const child = { id: 'child' } as Profile;

export function finishStart(mw: ScriptedMiddleware): void {
  mw.isInitialized = true;
  mw.notify(MWEvent.Initialized);
}

export interface World {
  /** How long the content service takes. */
  contentMs?: number;
  consents?: ConsentDefinition[];
  minSupportedVersion?: string;
  firstBootAction?: { DelayStartupInSeconds: number };
  isStored?: boolean;
  /** Nobody watches without a subscription. */
  isBlockingWithoutSubsriptionEnabled?: boolean;
  isPlaying?: boolean;
  /** The operator lets no customer sign out. */
  isLogoutOff?: boolean;
  startFailure?: MWError;
  loginFailure?: MWErrorType;
  loginMs?: number;
  logoutMs?: number;
  /** What the sign-in service asks first. */
  beforeLogin?: (middleware: ScriptedMiddleware) => Promise<void>;
  /** In place of the steps that lead from a sign-in to "initialized". */
  afterLogin?: (middleware: ScriptedMiddleware) => void;
}

export function menuOf(title: string): Menu {
  return new Menu({ ...Menu.empty, title });
}

/** Sends the middleware's events in the middleware's order. */
export class ScriptedMiddleware extends EventEmitter<MWEvents> {
  readonly startTimes: number[] = [];
  loginCount = 0;
  isInitialized = false;
  /** Another one after each sign-in, sign-out and teardown. */
  session = {};
  private chainListeners: Unsubscribe[] = [];
  readonly subscriptions = new EventEmitter<SubscriptionEvents>();
  readonly configuration: Pick<
    World,
    'minSupportedVersion' | 'firstBootAction' | 'isBlockingWithoutSubsriptionEnabled'
  >;
  readonly language = { uiLanguage: 'en' };
  readonly players = { inUse: { main: { isPlayerActive: () => this.world.isPlaying } } };
  readonly system = { checkFirstBoot: async () => FirstBootAction.DelayedStartup, setNativeActionsBlocked: vi.fn() };
  readonly initializationMutex = new MWInitializationMutex();
  readonly userAgreement = Object.assign(new EventEmitter<UserAgreementEvents>(), {
    confirmUidUsageAgreement: async () => this.userAgreement.notify(UserAgreementEvent.UidUsageAgreementConfirmed),
  });
  readonly catalog = Object.assign(new EventEmitter<CatalogEvents>(), { refreshContents: vi.fn(async () => {}) });
  mainMenu = menuOf('home');
  private knownMenu = menuOf('built-in');
  readonly cms = {
    getMainMenu: async () => {
      await (this.world.contentMs && delay(this.world.contentMs));
      this.knownMenu = this.mainMenu;
      return this.mainMenu;
    },
    getKnownMainMenu: () => this.knownMenu,
    getUnauthenticatedMainMenu: () => menuOf('login'),
    getCheckSubscriptionMenu: () => menuOf('subscription'),
  };
  readonly customer = Object.assign(new EventEmitter<CustomerEvents>(), {
    getSavedCredentials: () => undefined,
    findSelectedProfileId: () => 'ann',
    getNewConsents: async () => {
      // Only the main profile answers for the account.
      const consents = this.customer.currentProfile === parent ? (this.world.consents ?? []) : [];
      await (this.world.contentMs && delay(this.world.contentMs));
      return consents;
    },
    currentProfile: parent as Profile | null,
    findProbableViewer: async () => parent,
  });
  readonly bo = Object.assign(new EventEmitter<BackOfficeEvents>(), {
    isLoggedIn: false,
    autologin: () => this.signIn(this.world.isStored),
    login: () => this.signIn(true),
    loginAnonymously: () => this.signIn(true),
    logout: async ({ force = false } = {}) => {
      if (this.world.isLogoutOff && !force) throw new MWError(MWErrorType.SSOLogoutNotSupported);
      this.endChain();
      this.initializationMutex.unlock();
      await (this.world.logoutMs && delay(this.world.logoutMs));
      this.world.isStored = false;
      this.bo.isLoggedIn = false;
      this.bo.notify(BackOfficeEvent.LoggedOut);
    },
  });

  constructor(private readonly world: World) {
    super();
    this.configuration = world;
  }

  override notify<Name extends keyof MWEvents>(name: Name, ...values: MWEvents[Name]): void {
    // Each of its events ends the chain.
    this.stopLocking();
    this.initializationMutex.unlock();
    super.notify(name, ...values);
  }

  async confirmStart() {}

  async reconnectExternalListeners() {
    await this.initializationMutex.acquire();
    this.clearServices();
    this.initializationMutex.unlock();
  }

  async initialize() {
    await this.initializationMutex.acquire();
    this.startTimes.push(Date.now());
    if (this.world.startFailure) {
      this.initializationMutex.unlock();
      throw this.world.startFailure;
    }
    this.beginChain();
  }

  async uninitialize() {
    await this.initializationMutex.acquire();
    this.endChain();
    this.isInitialized = false;
    this.bo.isLoggedIn = false;
    this.clearServices();
    this.initializationMutex.unlock();
  }

  failRegistrationOfDevice(cause?: MWError): void {
    this.customer.notify(CustomerEvent.FailedToRegisterNewDevice, cause);
    this.initializationMutex.unlock();
  }

  private clearServices(): void {
    for (const emitter of [this, this.bo, this.customer, this.catalog, this.subscriptions, this.userAgreement]) {
      emitter.clear();
    }
  }

  private beginChain(): void {
    this.endChain();
    this.chainListeners = this.initializationMutex.attachListeners(this as unknown as Services);
  }

  private endChain(): void {
    this.stopLocking();
    this.session = {};
  }

  private stopLocking(): void {
    for (const unsubscribe of this.chainListeners.splice(0)) unsubscribe();
  }

  private async signIn(hasCredentials = false) {
    this.loginCount++;
    this.bo.notify(BackOfficeEvent.LoginInProgress);
    await (hasCredentials && this.world.loginMs && delay(this.world.loginMs));
    if (hasCredentials) await this.world.beforeLogin?.(this);
    const { loginFailure, afterLogin = finishStart } = this.world;
    if (loginFailure && hasCredentials) this.bo.notify(BackOfficeEvent.LoginError, new MWError(loginFailure));
    if (loginFailure || !hasCredentials) {
      const hasOwnScreen = hasCredentials && loginFailure === MWErrorType.AccountNotActivated;
      if (!hasOwnScreen) this.bo.notify(BackOfficeEvent.LoginRequired);
      throw new MWError(loginFailure ?? MWErrorType.SSONoCredentials);
    }
    const wasLoggedIn = this.bo.isLoggedIn;
    this.world.isStored = true;
    this.bo.isLoggedIn = true;
    this.beginChain();
    this.bo.notify(BackOfficeEvent.LoggedIn);
    if (wasLoggedIn) this.bo.notify(BackOfficeEvent.Relogin);
    else afterLogin(this);
  }
}

export async function launchRoot(world: World, changeLanguage = async () => {}) {
  const { network, lifecycle } = bindFakePlatform();
  boProxy.reportersBuilder = new ReportersBuilder();
  bindFakeAdapters({}, { getUserDetails: () => ({ name: 'dana' }) });
  const middleware = new ScriptedMiddleware(world);
  bindMiddleware(middleware as unknown as MW);
  const root = new AppRoot({ ...plainPresentation, changeLanguage });
  const states = [root.getStatus().appState];
  root.onChange(() => {
    const { appState } = root.getStatus();
    if (appState !== states.at(-1)) states.push(appState);
  });
  root.start();
  await vi.advanceTimersByTimeAsync(0);
  return { root, middleware, network, lifecycle, states };
}
