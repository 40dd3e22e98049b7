import { isBigScreen } from '../platform/flags';
import { zorvanLazy } from '../ui/kit/zorvanLazy';
import { LoadingScreen } from './LoadingScreen';

export const CredentialsLoginScreen = zorvanLazy(
  async () => (await import('../screens/auth/CredentialsLoginScreen')).CredentialsLoginScreen,
  <LoadingScreen />,
);

export const AppNavigation = zorvanLazy(
  isBigScreen
    ? async () => (await import('./navigation/AppNavigationGrosso')).AppNavigationGrosso
    : async () => (await import('./navigation/AppNavigationPiccolo')).AppNavigationPiccolo,
  <LoadingScreen />,
);
