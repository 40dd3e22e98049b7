import { AppRoutes } from '../../core/AppRoutes';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { clearHash } from '../../platform/pageAddress';
import { findInitialRoute } from '../navigation/TabNavigator';
import { isRegistrationOffered } from './isRegistrationOffered';
import { linkGate } from './LinkGate';
import type { LinkedRoute } from './linkedRoutes';
import type { TabScreens } from './linkedState';

/** Once for each start: a guest who leaves in order to sign in must find the form, as does who may be no guest here. */
export function enterGuestMode(): void {
  linkGate.isGuestModeAsked = false;
  clearHash();
  if (!mw.configuration.isGuestBrowsingEnabled) return;
  linkGate.root
    .loginAnonymously()
    .catch((error: unknown) => Log.error('LoginScreenNavigationHandler', 'Error during anonymous login', error));
}

/** What the sign-in area begins with in place of its first screen. */
export function findSignInEntry(tabs: TabScreens, authError: unknown): LinkedRoute | undefined {
  if (isRegistrationOffered() && mw.bo.isLoggedIntoAnIncompleteAccount()) {
    return { route: AppRoutes.Registration, params: {} };
  }
  // The welcome screen has no place for the reason of a refusal.
  if (authError && findInitialRoute(tabs) === AppRoutes.Welcome) return { route: AppRoutes.Credentials, params: {} };
  return undefined;
}
