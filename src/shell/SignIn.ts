import { BackOfficeEvent } from '../backoffice/core/backOfficeEvents';
import { CredentialsType } from '../backoffice/core/sso/CredentialsType';
import type { Credentials, PasswordCredentials } from '../backoffice/core/sso/credentials';
import { isPasswordCredentials } from '../backoffice/core/sso/credentials';
import type { SSOUserActionPayload } from '../backoffice/core/sso/ssoEvents';
import type { Unsubscribe } from '../core/EventEmitter';
import { isErrorOfType, MWError } from '../core/errors';
import { MWErrorType } from '../core/errorTypes';
import { Log } from '../core/log';
import { mw } from '../core/mw';
import { SECOND_MS } from '../core/time';
import { startTimer } from '../core/timers';
import { AppState } from './AppState';
import type { AppStatusStore } from './AppStatusStore';
import { isOutage } from './errors/errorCauses';

/** A sign-in that takes longer moves from the form to the loading screen, which says so and offers a way on. */
const FORM_PATIENCE_MS = 4 * SECOND_MS;

/** What the viewer does to be let in, and how the screens learn what became of it. */
export class SignIn {
  /** What was entered into the form and is being checked, also when the form has gone. */
  private attempt?: { readonly credentials?: Credentials };
  /** A code's own panel tells that it is spent, and offers a new one. */
  private pendingCodeLogins = 0;
  /** "loginRequired" follows, as if it had been refused. */
  private isRenewalPutOff = false;

  constructor(private readonly store: AppStatusStore) {}

  followEvents(): Unsubscribe[] {
    return [
      mw.bo.on(BackOfficeEvent.LoginRequired, () => this.onLoginRequired()),
      mw.bo.on(BackOfficeEvent.LoginError, (error) => this.onLoginError(error)),
      mw.bo.on(BackOfficeEvent.LoginUserActionRequired, (signInStep) => {
        this.store.ask(AppState.LoginCustomStep, { signInStep });
      }),
    ];
  }

  /** Whatever becomes of it has nothing to say any more. */
  cancel(): void {
    this.attempt = undefined;
    this.isRenewalPutOff = false;
  }

  readonly login = async (credentials?: Credentials): Promise<boolean> => {
    const isCode = credentials?.type === CredentialsType.QRCode;
    if (!isCode && this.store.getStatus().isSigningIn) return false;
    try {
      await (isCode ? this.awaitApproval(credentials) : this.tryCredentials(credentials));
      return true;
    } catch (error) {
      // Its reason comes as an event.
      Log.info('App', 'login failed', error);
      return false;
    }
  };

  readonly loginAnonymously = async (): Promise<void> => {
    // The guest would be thrown out by the outcome of the sign-in that is under way.
    if (!this.store.getStatus().isSigningIn) await this.tryTo(() => mw.bo.loginAnonymously());
  };

  /** Once somebody is in, or has left, nobody may find their password. */
  forgetPasswords(): void {
    const { username } = this.store.getStatus().volatileCredentials ?? {};
    this.store.update({
      volatileCredentials: username === undefined ? undefined : { username },
      inactiveAccountCredentials: undefined,
      unsentCredentials: undefined,
    });
  }

  readonly showLoginScreen = (): void => {
    this.store.update({ inactiveAccountCredentials: undefined });
    this.store.enter(AppState.LoginScreen);
  };

  readonly answerStep = (answer: Parameters<SSOUserActionPayload['onUserResponse']>[0]): void =>
    this.leaveStep((step) => step.onUserResponse(answer));

  readonly cancelStep = (): void => this.leaveStep((step) => step.onUserCancel());

  readonly clearError = (): void => {
    const { authError, unsentCredentials } = this.store.getStatus();
    if (authError || unsentCredentials) this.store.update({ authError: undefined, unsentCredentials: undefined });
  };

  readonly setVolatileCredentials = (volatileCredentials?: Partial<PasswordCredentials>): void =>
    this.store.update({ volatileCredentials });

  /** It waits for minutes, and the screen stays usable meanwhile. */
  private async awaitApproval(code: Credentials): Promise<void> {
    this.pendingCodeLogins++;
    try {
      await mw.bo.login(code);
    } finally {
      this.pendingCodeLogins--;
    }
  }

  private async tryCredentials(credentials?: Credentials): Promise<void> {
    if (isPasswordCredentials(credentials)) this.setVolatileCredentials({ username: credentials.username });
    try {
      await this.tryTo(() => mw.bo.login(credentials), credentials);
    } catch (error) {
      if (isErrorOfType(error, MWErrorType.AccountNotActivated) && isPasswordCredentials(credentials)) {
        this.store.update({ inactiveAccountCredentials: credentials });
      }
      throw error;
    }
  }

  /** Whatever was typed, a refusal finds it on the form. */
  private async tryTo(signIn: () => Promise<void>, credentials?: Credentials): Promise<void> {
    const { store } = this;
    const attempt = { credentials };
    this.attempt = attempt;
    store.update({
      isSigningIn: true,
      // From the page of an error that this may cure.
      isRetrying: store.isIn(AppState.AppError),
      authError: undefined,
      unsentCredentials: undefined,
    });
    const stopWaiting = startTimer(FORM_PATIENCE_MS, () => {
      if (attempt === this.attempt && store.getStatus().isSigningIn && !this.isVisit) store.enter(AppState.Loading);
    });
    try {
      await signIn();
    } catch (error) {
      // Not every failure is told by an event.
      if (attempt === this.attempt) this.onLoginRequired();
      throw error;
    } finally {
      stopWaiting();
      if (attempt === this.attempt) this.attempt = undefined;
    }
  }

  private leaveStep(act: (step: SSOUserActionPayload) => void): void {
    const { signInStep } = this.store.getStatus();
    if (!signInStep) return;
    this.store.enter(AppState.Loading);
    act(signInStep);
  }

  /** A guest's form stands above the page that they have come from, and they may go back there. */
  private get isVisit(): boolean {
    return this.store.isRunning && mw.customer.isAnonymous;
  }

  private onLoginRequired(): void {
    const { isRenewalPutOff } = this;
    this.isRenewalPutOff = false;
    // Whoever mistypes a password, or lets a code lapse, goes on as a guest.
    if (this.isVisit) this.store.update({ isSigningIn: false });
    else if (!isRenewalPutOff && !this.store.blockingError) this.store.enter(AppState.LoginScreen);
  }

  private onLoginError(error: MWError): void {
    // The session is renewed by the next request that needs it, and the viewer goes on watching.
    this.isRenewalPutOff = !this.attempt && this.store.isRunning && isOutage(error);
    if (this.isRenewalPutOff) return;
    const { store } = this;
    if (error.type === MWErrorType.AccountNotActivated) {
      store.fail(error);
    } else if (this.attempt) {
      store.update({ authError: error, unsentCredentials: isOutage(error) ? this.attempt.credentials : undefined });
    } else if (this.pendingCodeLogins === 0) {
      // The form would tell a viewer whose stored sign-in merely couldn't be checked that it is gone.
      if (isOutage(error)) store.fail(error);
      else store.update({ authError: asStoredLoginError(error) });
    }
  }
}

/** Nothing was typed, so the form must not speak of a wrong password. */
function asStoredLoginError(error: MWError): MWError {
  if (error.type !== MWErrorType.SSOUnauthorized) return error;
  return new MWError(MWErrorType.SSOInvalidToken).setUnderlyingError(error);
}
