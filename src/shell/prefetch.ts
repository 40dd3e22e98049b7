import { BackOfficeEvent } from '../backoffice/core/backOfficeEvents';
import { mw } from '../core/mw';
import { CookieName } from '../platform/storageKeys';
import { LoginScreen } from '../screens/auth/signInScreens';
import { HomeScreen } from '../screens/home/homeScreens';
import type { AppRoot } from './AppRoot';
import { AppState } from './AppState';
import { AppNavigation } from './chunks';

/** Fetches the code of the next screen while the start waits for its answers, or the viewer types. */
export function prefetchScreens(root: AppRoot): void {
  // Not sooner: the adapters' code, without which the start stands still, would queue behind these files.
  mw.bo.once(BackOfficeEvent.BackOfficeChanged, () => {
    void AppNavigation.preload();
    // Only a guess: the stored sign-in has not been tried yet.
    const isSignedIn = mw.externalCookiesHandler.getCookie(CookieName.UserLoggedIn);
    void (isSignedIn ? HomeScreen : LoginScreen).preload();
  });

  const stop = root.onChange(() => {
    const { appState } = root.getStatus();
    if (appState !== AppState.LoginScreen && appState !== AppState.Ready) return;
    stop();
    void HomeScreen.preload();
  });
}
