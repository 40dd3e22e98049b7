import { BackOfficeEvent } from '../backoffice/core/backOfficeEvents';
import { mw } from '../core/mw';
import { CookieName } from '../platform/storageKeys';
import { LoginScreen } from '../screens/auth/signInScreens';
import { HomeScreen } from '../screens/home/homeScreens';
import type { AppRoot } from './AppRoot';
import { AppState } from './AppState';
import { AppNavigation } from './chunks';
import { withHomePage } from './withHomePage';

function prefetchHome(): void {
  void AppNavigation.preload();
  void HomeScreen.preload();
}

/** Fetches the code of the next screen while the start waits for its answers, or the viewer types. */
export function prefetchScreens(root: AppRoot): void {
  // Not sooner: the adapters' code, without which the start stands still, would queue behind these files.
  mw.bo.once(BackOfficeEvent.BackOfficeChanged, () => {
    // Only a guess: the stored sign-in has not been tried yet.
    if (mw.externalCookiesHandler.getCookie(CookieName.UserLoggedIn)) prefetchHome();
    else void LoginScreen.preload();
  });
  // Not sooner: the content service may have a page for the viewer's country or group.
  mw.bo.once(BackOfficeEvent.LoggedIn, () => void withHomePage(({ prepareHomePage }) => prepareHomePage()));

  const stop = root.onChange(() => {
    const { appState } = root.getStatus();
    if (appState !== AppState.LoginScreen && appState !== AppState.Ready) return;
    stop();
    prefetchHome();
  });
}
