/*
 * Tables of loaders that the frame calls when a screen or a port is wanted. The dynamic imports
 * keep the player screen and its launcher unloaded until then.
 */
import { AppRoutes } from '../../core/AppRoutes';
import { loadPlayers } from '../../playback/loadPlayers';
import type { PortLoaders } from '../../ui/frame/ports';
import type { ScreenLoaders } from '../../ui/frame/screenTable';

export const playerScreens = {
  [AppRoutes.MediaPlayer]: async () => (await import('./MediaPlayerScreen')).MediaPlayerScreen,
} satisfies ScreenLoaders;

export const playerPorts = {
  // The launcher is handed out only once the players have loaded too; index 0 picks its module
  // from the pair.
  play: async () => (await Promise.all([import('./launcher/play'), loadPlayers()]))[0].play,
} satisfies PortLoaders;
