import { loadAllLaterCode } from '../../../core/loadCode';
import { useFirstPause } from '../input/useFirstPause';
import * as lazyPopups from './lazyPopups';

const PAUSE_MS = 1000;

function preload(): void {
  for (const popup of Object.values(lazyPopups)) void popup.preload();
  void loadAllLaterCode();
}

/**
 * Lets the first popup open at once, also one that tells of a lost network, and the first press find all services whole.
 * It waits for the screen, to leave the network to a slow start.
 */
export function useLaterCodePreload(isScreenDrawn: boolean, pauseMs = PAUSE_MS): void {
  useFirstPause(isScreenDrawn, pauseMs, preload);
}
