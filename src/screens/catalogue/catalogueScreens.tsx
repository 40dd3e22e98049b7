import { AppRoutes } from '../../core/AppRoutes';
import { laterScreen } from '../../ui/frame/laterScreen';
import type { ScreenTable } from '../../ui/frame/screenTable';

export const catalogueScreens: ScreenTable = {
  [AppRoutes.MediaGrid]: laterScreen(async () => (await import('./MediaGridScreen')).MediaGridScreen),
  [AppRoutes.Vod]: laterScreen(async () => (await import('./VodCategoryScreen')).VodScreen),
  [AppRoutes.VodCategory]: laterScreen(async () => (await import('./VodCategoryScreen')).VodCategoryScreen),
};
