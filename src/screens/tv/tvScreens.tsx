import { AppRoutes } from '../../core/AppRoutes';
import { laterScreen } from '../../ui/frame/laterScreen';
import { openPort } from '../../ui/frame/ports';
import type { ScreenTable } from '../../ui/frame/screenTable';

const TvScreen = laterScreen(async () => {
  // With the launcher, so that the first press on a channel finds both.
  const [screen] = await Promise.all([import('./TvScreen'), openPort('play')]);
  screen.prepareStyles();
  return screen.TvScreen;
});

export const tvScreens: ScreenTable = { [AppRoutes.Zapper]: TvScreen };
