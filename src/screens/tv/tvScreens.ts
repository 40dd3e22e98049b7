import { AppRoutes } from '../../core/AppRoutes';
import { isBigScreen } from '../../platform/flags';
import type { ScreenLoaders } from '../../ui/frame/screenTable';

const TvScreenGrosso = async () => {
  const screen = await import('./TvScreenGrosso');
  screen.prepareStyles();
  return screen.TvScreenGrosso;
};
const TvScreenPiccolo = async () => (await import('./touch/TvScreenPiccolo')).TvScreenPiccolo;

export const tvScreens = {
  [AppRoutes.Zapper]: isBigScreen ? TvScreenGrosso : TvScreenPiccolo,
  [AppRoutes.ChannelDetail]: async () => (await import('./channel/ChannelDetailScreen')).ChannelDetailScreen,
} satisfies ScreenLoaders;
