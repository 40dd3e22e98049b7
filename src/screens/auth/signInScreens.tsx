import { AppRoutes } from '../../core/AppRoutes';
import { LoadingScreen } from '../../ui/frame/LoadingScreen';
import type { ScreenTable } from '../../ui/frame/screenTable';
import { zorvanLazy } from '../../ui/kit/zorvanLazy';

export const LoginScreen = zorvanLazy(async () => (await import('./LoginScreen')).LoginScreen, <LoadingScreen />);

export const signInScreens: ScreenTable = { [AppRoutes.Credentials]: LoginScreen };
