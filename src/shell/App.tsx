import { useEffect, useMemo, useRef, useSyncExternalStore } from 'react';
import type { AppContextValue } from '../ui/foundation/AppContext';
import { AppContext } from '../ui/foundation/AppContext';
import { removeSplash } from '../ui/frame/LoadingScreen';
import { SettingsPinProtectionContext } from '../ui/frame/SettingsPinProtection';
import { FocusLayerManager } from '../ui/kit/focus/FocusParent';
import type { AppRoot, AppStatus } from './AppRoot';
import { AppScreen } from './AppScreen';
import { AppState } from './AppState';
import { AppAlerts } from './alerts/AppAlerts';
import { AppReloadErrorBoundary } from './errors/AppReloadErrorBoundary';
import { ProfileChangeErrorPopup } from './errors/ProfileChangeErrorPopup';
import { openStartRoute } from './startRoute';
import { useAppSettingsPinProtection } from './useAppSettingsPinProtection';

/** Draws the state that the root is in. */
export function App({ root }: { readonly root: AppRoot }) {
  const status = useSyncExternalStore(root.onChange, root.getStatus);
  const { appState } = status;
  const isReady = appState === AppState.Ready;

  useEffect(() => {
    if (appState !== AppState.Loading && appState !== AppState.DelayStartup) removeSplash();
  }, [appState]);
  const isStartRouteTaken = useRef(false);
  useEffect(() => {
    if (!isReady || isStartRouteTaken.current) return;
    isStartRouteTaken.current = true;
    void openStartRoute();
  }, [isReady]);

  return (
    <AppContext value={useAppContextValue(root, status)}>
      <SettingsPinProtectionContext value={useAppSettingsPinProtection()}>
        <FocusLayerManager key={appState}>
          <AppReloadErrorBoundary>
            <AppScreen root={root} status={status} />
          </AppReloadErrorBoundary>
        </FocusLayerManager>
      </SettingsPinProtectionContext>
      {appState !== AppState.AppError && <ProfileChangeErrorPopup />}
      {appState !== AppState.DelayStartup && <AppAlerts isReady={isReady} />}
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
  (await import('./navigation/fromOutside')).leaveSessionTransfer();
}
