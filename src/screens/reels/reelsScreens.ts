/*
 * Maps the reel route to a loader that imports its screen on demand.
 */
import { AppRoutes } from '../../core/AppRoutes';
import type { ScreenLoaders } from '../../ui/frame/screenTable';

export const reelsScreens = {
  [AppRoutes.Reel]: async () => (await import('./ReelScreen')).ReelScreen,
} satisfies ScreenLoaders;
