import { AppRoutes } from '../../core/AppRoutes';
import { isBigScreen } from '../../platform/flags';
import { LoadingScreen } from '../../ui/frame/LoadingScreen';
import { MobileHeader } from '../../ui/frame/screen/frameParts';
import type { ScreenTable } from '../../ui/frame/screenTable';
import { zorvanLazy } from '../../ui/kit/zorvanLazy';

export const HomeScreen = zorvanLazy(
  isBigScreen
    ? async () => (await import('./HomeScreenGrosso')).HomeScreenGrosso
    : async () => {
        const [screen] = await Promise.all([import('./HomeScreenPiccolo'), MobileHeader.preload()]);
        return screen.HomeScreenPiccolo;
      },
  <LoadingScreen />,
);

export const homeScreens: ScreenTable = { [AppRoutes.Home]: HomeScreen };
