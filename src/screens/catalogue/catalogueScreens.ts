import { AppRoutes } from '../../core/AppRoutes';
import type { ScreenLoaders } from '../../ui/frame/screenTable';

const loadVodScreens = () => import('./VodCategoryScreen');

export const catalogueScreens = {
  [AppRoutes.SportEventGrid]: async () => (await import('./SportEventGridScreen')).SportEventGridScreen,
  [AppRoutes.MediaGrid]: async () => (await import('./MediaGridScreen')).MediaGridScreen,
  [AppRoutes.Vod]: async () => (await loadVodScreens()).VodScreen,
  [AppRoutes.VodCategory]: async () => (await loadVodScreens()).VodCategoryScreen,
} satisfies ScreenLoaders;
