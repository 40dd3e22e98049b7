import { laterCode } from '../core/loadCode';
import { loadAllTexts } from '../i18n/translationLoader';
import { isBigScreen } from '../platform/flags';
import { LoadingScreen } from '../ui/frame/LoadingScreen';
import { zorvanLazy } from '../ui/kit/zorvanLazy';

export const AppNavigation = zorvanLazy(
  isBigScreen
    ? async () => (await import('./navigation/AppNavigationGrosso')).AppNavigationGrosso
    : async () => (await import('./navigation/AppNavigationPiccolo')).AppNavigationPiccolo,
  <LoadingScreen />,
);

const loadAppErrorHandler = laterCode(() => import('./errors/AppErrorHandler'));

/** Fetched ahead, since it tells of outages too. One at the very start may leave only the page that offers a restart. */
export const AppErrorHandler = zorvanLazy(async () => (await loadAppErrorHandler()).AppErrorHandler, <LoadingScreen />);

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
