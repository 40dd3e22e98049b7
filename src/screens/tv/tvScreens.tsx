import { AppRoutes } from '../../core/AppRoutes';
import { laterScreen } from '../../ui/frame/laterScreen';
import type { ScreenTable } from '../../ui/frame/screenTable';

const TvScreen = laterScreen(async () => {
  const screen = await import('./TvScreen');
  screen.prepareStyles();
  return screen.TvScreen;
});

export const tvScreens: ScreenTable = { [AppRoutes.Zapper]: TvScreen };
