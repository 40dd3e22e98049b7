import { isBigScreen } from '../platform/flags';
import { zorvanLazy } from '../ui/kit/zorvanLazy';
import { LoadingScreen } from './LoadingScreen';

export const LoginScreen = zorvanLazy(
  async () => (await import('../screens/auth/LoginScreen')).LoginScreen,
  <LoadingScreen />,
);

export const AppNavigation = zorvanLazy(
  isBigScreen
    ? async () => (await import('./navigation/AppNavigationGrosso')).AppNavigationGrosso
    : async () => (await import('./navigation/AppNavigationPiccolo')).AppNavigationPiccolo,
  <LoadingScreen />,
);
