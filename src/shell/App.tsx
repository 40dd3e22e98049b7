import { useEffect, useMemo, useState, useSyncExternalStore } from 'react';
import { codeLosses, loadCode } from '../core/loadCode';
import { isOnline } from '../platform/network';
import { platformServices } from '../platform/platformServices';
import type { AppContextValue, AppFacts } from '../ui/foundation/AppContext';
import { AppContext } from '../ui/foundation/AppContext';
import { useNetworkConnected } from '../ui/foundation/mwHooks/useNetworkConnected';
import { removeSplash } from '../ui/frame/LoadingScreen';
import { FocusLayerManager } from '../ui/kit/focus/FocusParent';
import { LazyReloadPopup } from '../ui/kit/modal/lazyPopups';
import type { AppRoot } from './AppRoot';
import { AppScreen } from './AppScreen';
import { AppState } from './AppState';
import { AppAlerts } from './alerts/AppAlerts';
import { ConnectionNotice, DeveloperTools } from './chunks';
import { AppReloadErrorBoundary } from './errors/AppReloadErrorBoundary';
import { ProfileChangeErrorPopup } from './errors/ProfileChangeErrorPopup';

/** Draws the state that the root is in. */
export function App({ root }: { readonly root: AppRoot }) {
  const status = useSyncExternalStore(root.onChange, root.getStatus);
  const contextValue = useMemo(() => createContextValue(root, status), [root, status]);
  const { appState } = status;

  useEffect(() => {
    if (appState !== AppState.Loading && appState !== AppState.DelayStartup) removeSplash();
  }, [appState]);

  return (
    <AppContext value={contextValue}>
      <FocusLayerManager key={appState}>
        <AppReloadErrorBoundary>
          <AppScreen root={root} status={status} />
        </AppReloadErrorBoundary>
      </FocusLayerManager>
      {appState !== AppState.AppError && <ProfileChangeErrorPopup />}
      {/* The error page says it by itself. */}
      {appState !== AppState.AppError && <ConnectionWatch />}
      {appState !== AppState.AppError && <CodeWatch />}
      {appState !== AppState.DelayStartup && <AppAlerts isReady={appState === AppState.Ready} />}
      <DeveloperTools appState={appState} />
    </AppContext>
  );
}

function ConnectionWatch() {
  return useNetworkConnected() ? null : <ConnectionNotice />;
}

/** What fails without a network is there again with it. */
function CodeWatch() {
  const [isCodeLost, setIsCodeLost] = useState(false);
  useEffect(
    () => codeLosses.on('lost', async () => setIsCodeLost(isOnline(await platformServices.network.fetch()))),
    [],
  );
  return isCodeLost ? <LazyReloadPopup onClose={() => setIsCodeLost(false)} /> : null;
}

function createContextValue(root: AppRoot, facts: AppFacts): AppContextValue {
  const { signIn } = root;
  return {
    ...facts,
    login: signIn.login,
    loginAnonymously: signIn.loginAnonymously,
    logout: root.logout,
    forceRelogin: root.forceRelogin,
    signInAgain: root.signInAgain,
    tryLoginAgain: root.tryLoginAgain,
    reinitialize: root.reinitialize,
    clearError: signIn.clearError,
    setVolatileCredentials: signIn.setVolatileCredentials,
    showLoginScreen: signIn.showLoginScreen,
    backToLoginScreenWhenAccountActivationCanceled: signIn.showLoginScreen,
    backFromSessionTransfer: leaveSessionTransfer,
  };
}

async function leaveSessionTransfer(): Promise<void> {
  (await loadCode(import('./navigation/fromOutside'))).leaveSessionTransfer();
}
