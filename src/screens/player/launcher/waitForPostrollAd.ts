import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { PlayerEvent } from '../../../playback/playerEvents';

const TAG = 'PlayerLauncher';

/** Jumps to the last advertisement of what is playing. Answers false if the viewer doesn't watch it to its end. */
export function waitForPostrollAd(): Promise<boolean> {
  const player = mw.players.main;
  const position = player.getPostrollAdPosition();
  if (position === undefined) return Promise.resolve(true);
  return new Promise((resolve) => {
    const settle = (isWatched: boolean) => () => {
      for (const stopListening of listeners) stopListening();
      resolve(isWatched);
    };
    const listeners = [
      player.once(PlayerEvent.EndOfContent, settle(true)),
      player.once(PlayerEvent.StopRequested, settle(false)),
    ];
    player.changeParameters({ position }).catch((error: unknown) => Log.warn(TAG, 'Could not skip to the ad', error));
  });
}
