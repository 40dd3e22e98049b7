import { Log } from '../core/log';
import { SECOND_MS } from '../core/time';
import { waitAtMost } from '../core/timers';
import { PlayerType } from '../platform/nativePlayer';
import { platformServices } from '../platform/platformServices';
import { Player } from './Player';

/** A back office that hangs must not hold up a sign-out. It frees a stream by itself once the keep-alives stay away. */
const ENDING_PATIENCE_MS = 3 * SECOND_MS;

export class PlayersManager {
  readonly main = new Player(PlayerType.MAIN);
  readonly audio = new Player(PlayerType.AUDIO);

  /** For a moment when the viewer is idle: it takes the main thread for a while, and spares the first start that. */
  warmUp(): void {
    platformServices.player.warmUp();
  }

  /** Waits until the back office knows that the streams have ended: after a sign-out it could not be told any more. */
  async uninitialize(): Promise<void> {
    for (const player of [this.main, this.audio]) {
      try {
        await player.stop();
        await waitAtMost(ENDING_PATIENCE_MS, player.waitForSessionsToEnd());
      } catch (error) {
        Log.error('PlayersManager', `uninitialize: error stopping ${player.playerType} player`, error);
      }
      player.clear();
    }
  }
}
