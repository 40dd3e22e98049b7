import { codeOfFirstPause, codeOfFirstScreen, laterCode } from '../core/loadCode';
import { loadAllTexts } from '../i18n/translationLoader';
import { isBigScreen } from '../platform/flags';
import { developerMode } from '../services/developer/developerMode';
import { LoadingScreen } from '../ui/frame/LoadingScreen';
import { zorvanExtra } from '../ui/kit/zorvanExtra';
import { zorvanLazy } from '../ui/kit/zorvanLazy';

export const AppNavigation = zorvanLazy(
  isBigScreen
    ? async () => (await import('./navigation/AppNavigationGrosso')).AppNavigationGrosso
    : async () => (await import('./navigation/AppNavigationPiccolo')).AppNavigationPiccolo,
  <LoadingScreen />,
);

// Read at once, each name would stand four times in the start.
const loadAppErrorHandler = () => import('./errors/AppErrorHandler');
const loadConnectionNotice = () => import('./errors/ConnectionNotice');
const loadAppForceUpdateHandler = () => import('./errors/AppForceUpdateHandler');

/** Fetched ahead, since it tells of outages too. One at the very start leaves the loading screen, which has a way on too. */
export const AppErrorHandler = zorvanLazy(async () => (await loadAppErrorHandler()).AppErrorHandler, <LoadingScreen />);
laterCode(AppErrorHandler.preload);

export const ConnectionNotice = zorvanExtra(async () => (await loadConnectionNotice()).ConnectionNotice);
codeOfFirstScreen(ConnectionNotice.preload);

const loadDeveloperTools = () => import('./DeveloperTools');

/** At once for developers, who look into the start too. All others have it for the way there. */
export const DeveloperTools = zorvanExtra(async () => {
  const loading = developerMode.isOn('enabled') ? loadDeveloperTools() : codeOfFirstPause(loadDeveloperTools);
  return (await loading).DeveloperTools;
});

/** Asked for by an answer of the service, so the network is there. */
export const AppForceUpdateHandler = zorvanLazy(
  async () => (await loadAppForceUpdateHandler()).AppForceUpdateHandler,
  <LoadingScreen />,
);

/** With its texts, which don't come with the start either. */
export const SignOutQuestion = zorvanLazy(async () => {
  const [module] = await Promise.all([import('../ui/frame/SignOutQuestion'), loadAllTexts()]);
  return module.SignOutQuestion;
}, null);
