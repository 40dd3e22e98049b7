import { mw } from '../../core/mw';
import { useFirstPause } from '../../ui/kit/input/useFirstPause';

const IDLE_MS = 1500;

const warmUp = () => mw.players.warmUp();

/** Gets the player ready in the first pause between keys: on a television that holds the script for most of a second. */
export function usePlayerWarmUp(isScreenDrawn: boolean): void {
  useFirstPause(isScreenDrawn, IDLE_MS, warmUp);
}
