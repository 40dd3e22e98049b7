import { AppRoutes } from '../../core/AppRoutes';
import { laterScreen } from '../../ui/frame/laterScreen';
import type { ScreenTable } from '../../ui/frame/screenTable';

export const playerScreens: ScreenTable = {
  [AppRoutes.MediaPlayer]: laterScreen(async () => (await import('./MediaPlayerScreen')).MediaPlayerScreen),
};
