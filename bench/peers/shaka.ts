/*
 * Plays channels on one Shaka player that stays attached to one video element. Each zap sets the
 * configuration back and loads the new address, and the other configuration follows 100 ms after
 * the first picture data.
 */
import { loadShaka } from '../../src/platform/browser/player/loadShaka';
import { phaseConfig, START_CONFIG } from '../../src/platform/browser/player/shakaConfig';
import { setUpNetwork } from '../../src/platform/browser/player/shakaNetwork';
import { zapByKeys } from './zapByKeys';

/** The client's library with the client's settings, and nothing else: no ticket, no screen, nothing read ahead. */
async function run(): Promise<void> {
  const video = document.body.appendChild(document.createElement('video'));
  video.autoplay = true;
  const library = await loadShaka();
  const player = new library.Player();
  player.configure(START_CONFIG);
  player.configure('streaming.startAtSegmentBoundary', true);
  setUpNetwork(library, player, () => []);
  await player.attach(video);

  video.addEventListener('loadeddata', () => setTimeout(() => player.configure(phaseConfig(0, true)), 100));
  await zapByKeys((url) => {
    player.configure(phaseConfig(0, false));
    // Not awaited, so a further zap can replace a load that is still under way.
    void player.load(url);
  });
}

void run();
