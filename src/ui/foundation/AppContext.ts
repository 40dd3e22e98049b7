import { createContext, useContext } from 'react';
import type { Credentials, PasswordCredentials } from '../../backoffice/core/sso/credentials';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { doNothing } from '../../core/stableDefaults';

/** What screens may know of the application's root. */
export interface AppFacts {
  /** What has stopped the application. */
  readonly appError?: MWError;
  /** Why the last sign-in failed. */
  readonly authError?: MWError;
  /** The credentials that the viewer entered are being checked. */
  readonly isSigningIn: boolean;
  /** The form begins with these. */
  readonly volatileCredentials?: Partial<PasswordCredentials>;
  /** Go out in place of an empty form. */
  readonly defaultCredentials?: Credentials;
  /** With these the sign-in was refused because the account is not activated. */
  readonly inactiveAccountCredentials?: PasswordCredentials;
  /** An outage has stopped the last sign-in, which can be repeated with these. They go with the `authError`. */
  readonly unsentCredentials?: Credentials;
}

export interface AppContextValue extends AppFacts {
  /** Answers whether the viewer is in. Why not comes as a change of this context. */
  login(credentials?: Credentials): Promise<boolean>;
  /** Goes on as a guest. Rejects when that fails. */
  loginAnonymously(): Promise<void>;
  /** Forgets the account on this device and starts the application anew. */
  logout(): void;
  /** Signs the device in again, after it has lost its authorisation. */
  forceRelogin(): void;
  /** Leads to the form, which knows the name of the viewer whose session has ended. */
  signInAgain(): void;
  /** Repeats the sign-in of an account that was not activated. */
  tryLoginAgain(): void;
  /** Starts the middleware again from scratch. */
  reinitialize(): void;
  clearError(): void;
  /** Kept in memory for the form; called without any, it forgets them. */
  setVolatileCredentials(credentials?: Partial<PasswordCredentials>): void;
  showLoginScreen(): void;
  backToLoginScreenWhenAccountActivationCanceled(): void;
  backFromSessionTransfer(): void;
}

const refuse = async () => {
  throw new MWError(MWErrorType.UnknownError, 'AppContext is not initialized!');
};

/** For a component outside the root, which fails visibly in place of waiting for ever. */
export const noAppContext: AppContextValue = {
  isSigningIn: false,
  login: refuse,
  loginAnonymously: refuse,
  logout: doNothing,
  forceRelogin: doNothing,
  signInAgain: doNothing,
  tryLoginAgain: doNothing,
  reinitialize: doNothing,
  clearError: doNothing,
  setVolatileCredentials: doNothing,
  showLoginScreen: doNothing,
  backToLoginScreenWhenAccountActivationCanceled: doNothing,
  backFromSessionTransfer: doNothing,
};

export const AppContext = createContext<AppContextValue>(noAppContext);

export function useAppContext(): AppContextValue {
  return useContext(AppContext);
}
