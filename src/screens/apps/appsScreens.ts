/*
 * Maps the route to its screen, whose module is imported when the loader is called.
 */
import { AppRoutes } from '../../core/AppRoutes';
import type { ScreenLoaders } from '../../ui/frame/screenTable';

export const appsScreens = {
  [AppRoutes.LauncherAppsGames]: async () => (await import('./AppsGamesScreen')).AppsGamesScreen,
} satisfies ScreenLoaders;
