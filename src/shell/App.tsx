import { useEffect, useMemo, useSyncExternalStore } from 'react';
import { mw } from '../core/mw';
import type { AppContextValue } from '../ui/foundation/AppContext';
import { AppContext } from '../ui/foundation/AppContext';
import { UIConfigurationContextProvider } from '../ui/foundation/UIConfigurationContext';
import { LoadingScreen, removeSplash } from '../ui/frame/LoadingScreen';
import { FocusLayerManager } from '../ui/kit/focus/FocusParent';
import type { AppRoot, AppStatus } from './AppRoot';
import { AppState } from './AppState';
import { AppNavigation } from './chunks';
import { AppErrorHandler } from './errors/AppErrorHandler';
import { AppForceUpdateHandler } from './errors/AppForceUpdateHandler';
import { AppReloadErrorBoundary } from './errors/AppReloadErrorBoundary';
import { BORequestRetryer } from './errors/BORequestRetryer';
import { ProfileChangeErrorPopup } from './errors/ProfileChangeErrorPopup';
import { UidUsageAgreementPopup } from './UidUsageAgreementPopup';

/** Draws the state that the root is in. */
export function App({ root }: { readonly root: AppRoot }) {
  const status = useSyncExternalStore(root.onChange, root.getStatus);
  const { appState, menu } = status;
  const context = useAppContextValue(root, status);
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
          {appState === AppState.LoginScreen && menu && (
            <AppNavigation menu={menu} onNavigationPress={root.onNavigationPress} />
          )}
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
              {menu && <AppNavigation menu={menu} onNavigationPress={root.onNavigationPress} />}
              <BORequestRetryer />
            </UIConfigurationContextProvider>
          )}
        </AppReloadErrorBoundary>
      </FocusLayerManager>
      <ProfileChangeErrorPopup />
    </AppContext>
  );
}

function useAppContextValue(root: AppRoot, status: AppStatus): AppContextValue {
  const { appError, authError, errorVisible, isSigningIn } = status;
  const { volatileCredentials, defaultCredentials, inactiveAccountCredentials } = status;
  return useMemo(
    () => ({
      appError,
      authError,
      errorVisible,
      isSigningIn,
      volatileCredentials,
      defaultCredentials,
      inactiveAccountCredentials,
      login: root.login,
      loginAnonymously: root.loginAnonymously,
      logout: root.logout,
      forceRelogin: root.forceRelogin,
      tryLoginAgain: root.tryLoginAgain,
      reinitialize: root.reinitialize,
      clearError: root.clearError,
      setErrorVisible: root.setErrorVisible,
      setVolatileCredentials: root.setVolatileCredentials,
      showLoginScreen: root.showLoginScreen,
      backToLoginScreenWhenAccountActivationCanceled: root.showLoginScreen,
      backFromSessionTransfer: leaveSessionTransfer,
    }),
    [
      root,
      appError,
      authError,
      errorVisible,
      isSigningIn,
      volatileCredentials,
      defaultCredentials,
      inactiveAccountCredentials,
    ],
  );
}

async function leaveSessionTransfer(): Promise<void> {
  (await import('./navigation/leaveSessionTransfer')).leaveSessionTransfer();
}
