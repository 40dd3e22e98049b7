import { AppRoutes } from '../../core/AppRoutes';
import { laterScreen } from '../../ui/frame/laterScreen';
import type { PortLoaders } from '../../ui/frame/ports';
import type { ScreenTable } from '../../ui/frame/screenTable';

export const playerScreens: ScreenTable = {
  [AppRoutes.MediaPlayer]: laterScreen(async () => (await import('./MediaPlayerScreen')).MediaPlayerScreen),
};

export const playerPorts: PortLoaders = {
  play: async () => (await import('./launcher/play')).play,
};
