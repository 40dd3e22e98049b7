import { AppRoutes } from '../../core/AppRoutes';
import { laterScreen } from '../../ui/frame/laterScreen';
import type { ScreenTable } from '../../ui/frame/screenTable';

const loadVodScreens = () => import('./VodCategoryScreen');

export const catalogueScreens: ScreenTable = {
  [AppRoutes.SportEventGrid]: laterScreen(async () => (await import('./SportEventGridScreen')).SportEventGridScreen),
  [AppRoutes.MediaGrid]: laterScreen(async () => (await import('./MediaGridScreen')).MediaGridScreen),
  [AppRoutes.Vod]: laterScreen(async () => (await loadVodScreens()).VodScreen),
  [AppRoutes.VodCategory]: laterScreen(async () => (await loadVodScreens()).VodCategoryScreen),
};
