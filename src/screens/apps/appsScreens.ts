import { AppRoutes } from '../../core/AppRoutes';
import { isATV } from '../../platform/flags';
import { laterScreen } from '../../ui/frame/laterScreen';
import type { ScreenTable } from '../../ui/frame/screenTable';

/** No other device lets an application be its home screen. */
export const appsScreens: ScreenTable = isATV
  ? { [AppRoutes.LauncherAppsGames]: laterScreen(async () => (await import('./AppsGamesScreen')).AppsGamesScreen) }
  : {};
