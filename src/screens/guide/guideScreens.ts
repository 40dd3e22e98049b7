import { AppRoutes } from '../../core/AppRoutes';
import type { ScreenLoaders } from '../../ui/frame/screenTable';

export const guideScreens = {
  [AppRoutes.Epg]: async () => (await import('./loadEpgScreen')).loadEpgScreen(),
} satisfies ScreenLoaders;
