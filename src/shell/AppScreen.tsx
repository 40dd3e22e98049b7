import type { ReactNode } from 'react';
import { AppRoutes } from '../core/AppRoutes';
import { mw } from '../core/mw';
import { isBigScreen } from '../platform/flags';
import { CheckSubscriptionContextProvider } from '../ui/foundation/CheckSubscriptionContext';
import { LoadingScreen } from '../ui/frame/LoadingScreen';
import { findScreen } from '../ui/frame/screenTable';
import { ErrorBoundary } from '../ui/kit/ErrorBoundary';
import { useFirstPause } from '../ui/kit/input/useFirstPause';
import { DialogHost } from '../ui/kit/modal/DialogHost';
import { LazyReloadPopup } from '../ui/kit/modal/lazyPopups';
import { preloadLaterCode } from '../ui/kit/modal/useLaterCodePreload';
import { AppInactivityMonitor } from './AppInactivityMonitor';
import type { AppRoot } from './AppRoot';
import { AppState } from './AppState';
import type { AppStatus } from './AppStatusStore';
import { AppErrorHandler, AppForceUpdateHandler, AppNavigation, SignOutQuestion } from './chunks';
import { BORequestRetryer } from './errors/BORequestRetryer';
import { ConsentsScreen, CustomLoginStepScreen, FirstProfile, UidUsageAgreementPopup } from './signInSteps/signInSteps';

interface Props {
  readonly root: AppRoot;
  readonly status: AppStatus;
}

/** The home screen and the sign-in form don't wait that long. A menu may begin with another one, and so may a link. */
const PAUSE_MS = 4000;

const STATES_WITH_SCREENS = [AppState.LoginScreen, AppState.RenewSubscription, AppState.Ready];

/** What each state of the root shows. */
export function AppScreen({ root, status }: Props): ReactNode {
  useFirstPause(STATES_WITH_SCREENS.includes(status.appState), PAUSE_MS, preloadLaterCode);
  const { appError, signInStep, consents } = status;
  switch (status.appState) {
    case AppState.DelayStartup:
      // The first page of index.html serves.
      return null;
    case AppState.LoginScreen:
    case AppState.RenewSubscription:
      return (
        <>
          <Navigation root={root} status={status} />
          <DialogHost />
        </>
      );
    case AppState.LoginCustomStep:
      if (!signInStep) break;
      return (
        <CustomLoginStepScreen
          key={signInStep.id}
          message={signInStep.message}
          type={signInStep.type}
          choices={signInStep.choices}
          onNextStep={root.signIn.answerStep}
          onCancelStep={root.signIn.cancelStep}
        />
      );
    case AppState.Consents:
      if (!consents) break;
      return (
        <>
          <ConsentsScreen consents={consents} onHandled={root.onConsentsHandled} />
          <DialogHost />
        </>
      );
    case AppState.AppError:
      if (!appError) break;
      return (
        <AppErrorHandler
          error={appError}
          isLoggedIn={mw.bo.isLoggedIn}
          isRetrying={status.isRetrying}
          onRetry={root.reinitialize}
          onLogout={root.logout}
        />
      );
    case AppState.ForceUpdate:
      return <AppForceUpdateHandler />;
    case AppState.Ready:
      return (
        <>
          <Navigation root={root} status={status} />
          <BORequestRetryer />
          <DialogHost />
          {status.isSignOutAsked && (
            <ErrorBoundary renderErrorFallback={() => <LazyReloadPopup onClose={root.cancelSignOut} />}>
              <SignOutQuestion visible onClose={root.cancelSignOut} />
            </ErrorBoundary>
          )}
          {isBigScreen && <AppInactivityMonitor />}
        </>
      );
  }
  if (status.isAgreementRequired) {
    return <UidUsageAgreementPopup onConfirm={root.confirmAgreement} onCancel={root.logout} />;
  }
  if (status.profileQuestion) return <FirstProfile {...status.profileQuestion} onLogout={root.logout} />;
  return <LoadingScreen />;
}

function Navigation({ root, status }: Props) {
  const { menu, renewal, registrationCompleted } = status;
  if (!menu) return <LoadingScreen />;
  const isBeforeSignIn = status.appState === AppState.LoginScreen;
  return (
    <CheckSubscriptionContextProvider visible={renewal !== undefined} mainSubscription={renewal?.userSubscription}>
      <AppNavigation
        menu={menu}
        onNavigationPress={root.onNavigationPress}
        registrationCompleted={registrationCompleted}
        isBeforeSignIn={isBeforeSignIn}
        withWelcomeScreen={isBeforeSignIn && mw.configuration.welcomePage !== ''}
        withAppStoreNavigation={isSentToStore(status)}
      />
    </CheckSubscriptionContextProvider>
  );
}

/** The operator may want an installed application used in place of this page. */
function isSentToStore({ appState, registrationCompleted = false }: AppStatus): boolean {
  if (appState !== AppState.Ready || !findScreen(AppRoutes.AppStoreBannerScreen)) return false;
  const { blockedMobileWebApp, enabledRegistrationAppStoreRedirection } = mw.configuration;
  return blockedMobileWebApp || (enabledRegistrationAppStoreRedirection && registrationCompleted);
}
