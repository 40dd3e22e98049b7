import { AppRoutes } from '../../core/AppRoutes';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { clearHash, getHashQueryParams } from '../../platform/pageAddress';
import { findInitialRoute } from '../navigation/TabNavigator';
import { isRegistrationOffered } from './isRegistrationOffered';
import type { LinkedRoute } from './linkedRoutes';
import type { Tabs } from './linkedState';

/** By "guestMode=true" in the query behind the "#" of the page's address. */
export function isGuestModeAsked(): boolean {
  return !mw.bo.isLoggedIn && getHashQueryParams().guestMode === 'true';
}

/** Asked for once: a guest who leaves in order to sign in must find the form. */
export function enterGuestMode(loginAnonymously: () => Promise<void>): void {
  clearHash();
  loginAnonymously().catch((error: unknown) =>
    Log.error('LoginScreenNavigationHandler', 'Error during anonymous login', error),
  );
}

/** What the sign-in area begins with in place of its first screen. */
export function findSignInEntry(tabs: Tabs, authError: unknown): LinkedRoute | undefined {
  if (isRegistrationOffered() && mw.bo.isLoggedIntoAnIncompleteAccount()) {
    return { route: AppRoutes.Registration, params: {} };
  }
  // The welcome screen has no place for the reason of a refusal.
  if (authError && findInitialRoute(tabs) === AppRoutes.Welcome) return { route: AppRoutes.Credentials, params: {} };
  return undefined;
}
