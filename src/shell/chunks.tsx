import { isBigScreen } from '../platform/flags';
import { LoadingScreen } from '../ui/frame/LoadingScreen';
import { zorvanLazy } from '../ui/kit/zorvanLazy';

export const AppNavigation = zorvanLazy(
  isBigScreen
    ? async () => (await import('./navigation/AppNavigationGrosso')).AppNavigationGrosso
    : async () => (await import('./navigation/AppNavigationPiccolo')).AppNavigationPiccolo,
  <LoadingScreen />,
);
