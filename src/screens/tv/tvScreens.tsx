import { AppRoutes } from '../../core/AppRoutes';
import { isBigScreen } from '../../platform/flags';
import { laterScreen } from '../../ui/frame/laterScreen';
import type { ScreenTable } from '../../ui/frame/screenTable';

const TvScreenGrosso = async () => {
  const screen = await import('./TvScreenGrosso');
  screen.prepareStyles();
  return screen.TvScreenGrosso;
};
const TvScreenPiccolo = async () => (await import('./touch/TvScreenPiccolo')).TvScreenPiccolo;

export const tvScreens: ScreenTable = {
  [AppRoutes.Zapper]: laterScreen(isBigScreen ? TvScreenGrosso : TvScreenPiccolo),
  [AppRoutes.ChannelDetail]: laterScreen(
    async () => (await import('./channel/ChannelDetailScreen')).ChannelDetailScreen,
  ),
};
