import { PlayerViews } from '../../../playback/PlayerViews';

const VIEWS: readonly PlayerViews[] = [PlayerViews.Epg, PlayerViews.Reel, PlayerViews.Fullscreen, PlayerViews.Zapper];

/** Whether what plays there may go on in a small window when the viewer leaves the application. */
export function isBackgroundPlaybackAllowed(playerView: PlayerViews): boolean {
  return VIEWS.includes(playerView);
}
