import { AppRoutes } from '../../core/AppRoutes';
import { LoadingScreen } from '../../ui/frame/LoadingScreen';
import { SplashBackground } from '../../ui/frame/screen/frameParts';
import type { ScreenTable } from '../../ui/frame/screenTable';
import { zorvanLazy } from '../../ui/kit/zorvanLazy';

export const LoginScreen = zorvanLazy(
  async () => {
    const [screen] = await Promise.all([import('./LoginScreen'), SplashBackground.preload()]);
    return screen.LoginScreen;
  },
  <LoadingScreen />,
);

export const signInScreens: ScreenTable = {
  [AppRoutes.Credentials]: LoginScreen,
  [AppRoutes.Device]: LoginScreen,
};
