/*
 * Tables of loaders, one for the screen of a route and one for a port. The screen's import is
 * wrapped by `laterScreen`, whereas the port is a bare async function.
 */
import { AppRoutes } from '../../core/AppRoutes';
import { loadPlayers } from '../../playback/loadPlayers';
import { laterScreen } from '../../ui/frame/laterScreen';
import type { PortLoaders } from '../../ui/frame/ports';
import type { ScreenTable } from '../../ui/frame/screenTable';

export const playerScreens: ScreenTable = {
  [AppRoutes.MediaPlayer]: laterScreen(async () => (await import('./MediaPlayerScreen')).MediaPlayerScreen),
};

export const playerPorts: PortLoaders = {
  // Both loads run side by side, and `play` is not handed out if either fails.
  play: async () => (await Promise.all([import('./launcher/play'), loadPlayers()]))[0].play,
};
