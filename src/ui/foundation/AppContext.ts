import { createContext, useContext } from 'react';
import type { Credentials } from '../../backoffice/core/sso/credentials';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';

/** What screens may know and ask of the application's root. */
export interface AppContextValue {
  /** Why the last sign-in failed. */
  readonly authError?: MWError;
  /** Of the last attempt, or remembered from an earlier sign-in. */
  readonly username: string;
  /** The credentials that the viewer entered are being checked. */
  readonly isSigningIn: boolean;
  /** Resolves when the attempt is over, however it ended. */
  login(credentials?: Credentials): Promise<void>;
  /** Forgets the account on this device and starts the application anew. */
  logout(): void;
  clearError(): void;
}

export const AppContext = createContext<AppContextValue | undefined>(undefined);

export function useAppContext(): AppContextValue {
  const context = useContext(AppContext);
  if (!context) throw new MWError(MWErrorType.UnknownError, 'AppContext is not initialized!');
  return context;
}
