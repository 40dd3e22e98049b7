import { useEffect, useMemo, useSyncExternalStore } from 'react';
import { mw } from '../core/mw';
import { returnFalse } from '../core/stableDefaults';
import { LoginScreen } from '../screens/auth/signInScreens';
import { AppContext, noAppContext } from '../ui/foundation/AppContext';
import { UIConfigurationContextProvider } from '../ui/foundation/UIConfigurationContext';
import { LoadingScreen, removeSplash } from '../ui/frame/LoadingScreen';
import { FocusLayerManager } from '../ui/kit/focus/FocusParent';
import type { AppRoot } from './AppRoot';
import { AppState } from './AppState';
import { AppNavigation } from './chunks';
import { AppErrorHandler } from './errors/AppErrorHandler';
import { AppForceUpdateHandler } from './errors/AppForceUpdateHandler';
import { AppReloadErrorBoundary } from './errors/AppReloadErrorBoundary';
import { BORequestRetryer } from './errors/BORequestRetryer';
import { UidUsageAgreementPopup } from './UidUsageAgreementPopup';

/** Draws the state that the root is in. */
export function App({ root }: { readonly root: AppRoot }) {
  const status = useSyncExternalStore(root.onChange, root.getStatus);
  const { appState, authError, username, isSigningIn } = status;
  const context = useMemo(
    () => ({
      ...noAppContext,
      authError,
      volatileCredentials: { username },
      isSigningIn,
      login: root.login,
      logout: root.logout,
      reinitialize: root.reinitialize,
      clearError: root.clearError,
    }),
    [root, authError, username, isSigningIn],
  );

  useEffect(() => {
    if (appState !== AppState.Loading) removeSplash();
  }, [appState]);

  return (
    <AppContext value={context}>
      <FocusLayerManager key={appState}>
        <AppReloadErrorBoundary>
          {appState === AppState.Loading &&
            (status.isAgreementRequired ? (
              <UidUsageAgreementPopup onConfirm={root.confirmAgreement} onCancel={root.logout} />
            ) : (
              <LoadingScreen />
            ))}
          {appState === AppState.LoginScreen && <LoginScreen />}
          {appState === AppState.AppError && status.appError && (
            <AppErrorHandler
              error={status.appError}
              isLoggedIn={mw.bo.isLoggedIn}
              isRetrying={status.isRetrying}
              onRetry={root.reinitialize}
              onLogout={root.logout}
            />
          )}
          {appState === AppState.ForceUpdate && <AppForceUpdateHandler />}
          {appState === AppState.Ready && (
            <UIConfigurationContextProvider spaceBetweenComponents={mw.configuration.spaceBetweenComponents}>
              {status.menu && <AppNavigation menu={status.menu} onNavigationPress={returnFalse} />}
              <BORequestRetryer />
            </UIConfigurationContextProvider>
          )}
        </AppReloadErrorBoundary>
      </FocusLayerManager>
    </AppContext>
  );
}
