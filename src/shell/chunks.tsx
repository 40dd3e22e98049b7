import { laterCode } from '../core/loadCode';
import { loadAllTexts } from '../i18n/translationLoader';
import { isBigScreen } from '../platform/flags';
import { LoadingScreen } from '../ui/frame/LoadingScreen';
import { zorvanExtra } from '../ui/kit/zorvanExtra';
import { zorvanLazy } from '../ui/kit/zorvanLazy';

export const AppNavigation = zorvanLazy(
  isBigScreen
    ? async () => (await import('./navigation/AppNavigationGrosso')).AppNavigationGrosso
    : async () => (await import('./navigation/AppNavigationPiccolo')).AppNavigationPiccolo,
  <LoadingScreen />,
);

const loadAppErrorHandler = laterCode(() => import('./errors/AppErrorHandler'));

/** Fetched ahead, since it tells of outages too. One at the very start leaves the loading screen, which has a way on too. */
export const AppErrorHandler = zorvanLazy(async () => (await loadAppErrorHandler()).AppErrorHandler, <LoadingScreen />);

const loadConnectionNotice = laterCode(() => import('./errors/ConnectionNotice'));

/** Fetched ahead: once it is needed, nothing can be. */
export const ConnectionNotice = zorvanExtra(async () => (await loadConnectionNotice()).ConnectionNotice);

/** Asked for by an answer of the service, so the network is there. */
export const AppForceUpdateHandler = zorvanLazy(
  async () => (await import('./errors/AppForceUpdateHandler')).AppForceUpdateHandler,
  <LoadingScreen />,
);

/** With its texts, which don't come with the start either. */
export const SignOutQuestion = zorvanLazy(async () => {
  const [module] = await Promise.all([import('../ui/frame/SignOutQuestion'), loadAllTexts()]);
  return module.SignOutQuestion;
}, null);
