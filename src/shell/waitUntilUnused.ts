import { mw } from '../core/mw';
import { SECOND_MS } from '../core/time';
import { delay } from '../core/timers';
import { isDialogShown } from '../ui/kit/modal/DialogHost';

const LOOK_EVERY_MS = 5 * SECOND_MS;
/** Longer than the pause between two episodes. */
const LONGEST_PAUSE_MS = 30 * SECOND_MS;

/** Until nothing plays and nothing is asked, such as how to pay. Ends as soon as nobody waits any more. */
export async function waitUntilUnused(isWaiting: () => boolean): Promise<void> {
  for (let unusedMs = 0; isWaiting() && unusedMs < LONGEST_PAUSE_MS; unusedMs += LOOK_EVERY_MS) {
    await delay(LOOK_EVERY_MS);
    const { main, audio } = mw.players.inUse;
    if (main?.isPlayerActive() || audio?.isPlayerActive() || isDialogShown()) unusedMs = 0;
  }
}
