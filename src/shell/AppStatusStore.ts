import type { SSOUserActionPayload } from '../backoffice/core/sso/ssoEvents';
import type { Menu } from '../cms/Menu';
import type { Unsubscribe } from '../core/EventEmitter';
import { EventEmitter } from '../core/EventEmitter';
import type { MWError } from '../core/errors';
import { Log } from '../core/log';
import { mw } from '../core/mw';
import type { ConsentDefinition } from '../model/account/customer';
import { AutoRetry } from '../platform/AutoRetry';
import type { Profile } from '../services/profile/Profile';
import type { SubscriptionRenewal } from '../services/subscriptions/subscriptionEvents';
import type { AppFacts } from '../ui/foundation/AppContext';
import { AppState } from './AppState';
import { isDeviceRefusal, isOutage, tellAfterRetry } from './errors/errorCauses';

export interface ProfileQuestion {
  /** Whoever was watching last has only to give the PIN. */
  readonly lastUsed?: Profile;
}

export interface AppStatus extends AppFacts {
  readonly appState: AppState;
  /** The error page stays on screen meanwhile, so attempts that fail again don't flicker. */
  readonly isRetrying: boolean;
  readonly isAgreementRequired?: boolean;
  /** The start waits for who is watching. */
  readonly profileQuestion?: ProfileQuestion;
  readonly isSignOutAsked?: boolean;
  /** From which the navigation of this state is built, if it has any. */
  readonly menu?: Menu;
  /** What the sign-in service asks in "loginCustomStep". */
  readonly signInStep?: SSOUserActionPayload;
  /** What the main profile must answer in "Consents". */
  readonly consents?: readonly ConsentDefinition[];
  /** The present sign-in followed the completion of a registration. */
  readonly registrationCompleted?: boolean;
  /** The main subscription must be renewed. */
  readonly renewal?: SubscriptionRenewal;
}

type Question = Pick<AppStatus, 'isAgreementRequired' | 'profileQuestion' | 'signInStep' | 'consents'>;

const NOTHING_PENDING = {
  appError: undefined,
  isSigningIn: false,
  isRetrying: false,
  isAgreementRequired: false,
  profileQuestion: undefined,
  isSignOutAsked: false,
  signInStep: undefined,
  consents: undefined,
};

/** The start is over, and only another one can fail as a whole. */
const RUNNING = [AppState.Consents, AppState.Ready, AppState.LoadingUILanguageChange, AppState.LoadingProfileChange];

/** The state that the application is in with all that belongs to it, and the rules by which one follows another. */
export class AppStatusStore {
  private readonly changes = new EventEmitter<{ changed: [] }>();
  private readonly autoRetry: AutoRetry;
  private status: AppStatus = {
    appState: AppState.Loading,
    isSigningIn: false,
    isRetrying: false,
  };

  constructor(retry: () => void) {
    this.autoRetry = new AutoRetry(retry);
  }

  readonly getStatus = (): AppStatus => this.status;

  readonly onChange = (listener: () => void): Unsubscribe => this.changes.on('changed', listener);

  isIn(...appStates: AppState[]): boolean {
    return appStates.includes(this.status.appState);
  }

  get isRunning(): boolean {
    return this.isIn(...RUNNING);
  }

  /** The error that has stopped this start, as opposed to an earlier one that is still on screen. */
  get blockingError(): MWError | undefined {
    return this.status.isRetrying ? undefined : this.status.appError;
  }

  /** An outage may pass while the start goes on. */
  get hasDeadEnd(): boolean {
    const { blockingError } = this;
    return blockingError !== undefined && !isOutage(blockingError);
  }

  enter(appState: AppState, question?: Question): void {
    this.autoRetry.reset();
    const menu = this.isIn(appState) ? this.status.menu : getMenu(appState);
    this.update({ ...NOTHING_PENDING, ...question, appState, menu });
  }

  /** For what a start needs to know, unless something has stopped it for good. */
  ask(appState: AppState, question?: Question): void {
    if (!this.hasDeadEnd) this.enter(appState, question);
  }

  fail(appError: MWError): void {
    Log.error('App', 'The application is blocked', appError);
    // The first error is the cause and decides the way on. Only an outage may be told again, more exactly, and what
    // another registration of the device has come to.
    const { blockingError } = this;
    const isToldAnew = [isOutage, isDeviceRefusal].some((is) => blockingError && is(blockingError) && is(appError));
    if (blockingError && !isToldAnew) return;
    const told = mw.customer.currentDevice ? appError : tellAfterRetry(this.status.appError, appError);
    this.update({ appState: AppState.AppError, appError: told, isSigningIn: false, isRetrying: false });
    if (isOutage(appError)) this.autoRetry.schedule();
  }

  /** Another attempt is under way. */
  cancelRetry(): void {
    this.autoRetry.cancel();
  }

  /** One that says the same stays the same object, so that nothing is drawn anew. */
  renewMenu(): void {
    if (!this.isIn(AppState.Ready)) return;
    const menu = mw.cms.getKnownMainMenu();
    if (JSON.stringify(menu) !== JSON.stringify(this.status.menu)) this.update({ menu });
  }

  update(change: Partial<AppStatus>): void {
    // Only a newer version gets past it, whatever is heard from this one.
    if (this.isIn(AppState.ForceUpdate)) return;
    this.status = { ...this.status, ...change };
    this.changes.notify('changed');
  }
}

function getMenu(appState: AppState): Menu | undefined {
  switch (appState) {
    case AppState.LoginScreen:
      return mw.cms.getUnauthenticatedMainMenu();
    case AppState.RenewSubscription:
      return mw.cms.getCheckSubscriptionMenu();
    case AppState.Ready:
      return mw.cms.getKnownMainMenu();
  }
}
