import { AppRoutes } from '../../core/AppRoutes';
import { laterScreen } from '../../ui/frame/laterScreen';
import type { ScreenTable } from '../../ui/frame/screenTable';
import { PageRows } from './PageRows';

async function loadVodScreens() {
  const [screens] = await Promise.all([import('./VodCategoryScreen'), PageRows.preload()]);
  return screens;
}

export const catalogueScreens: ScreenTable = {
  [AppRoutes.MediaGrid]: laterScreen(async () => (await import('./MediaGridScreen')).MediaGridScreen),
  [AppRoutes.Vod]: laterScreen(async () => (await loadVodScreens()).VodScreen),
  [AppRoutes.VodCategory]: laterScreen(async () => (await loadVodScreens()).VodCategoryScreen),
};
