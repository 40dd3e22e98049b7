import { useFirstPause } from '../input/useFirstPause';
import { preloadIcons } from './useDrawing';

const PAUSE_MS = 500;

/** Lets the next screen show its icons at once, also when the network is gone by then. */
export function useIconPreload(isScreenDrawn: boolean): void {
  useFirstPause(isScreenDrawn, PAUSE_MS, preloadIcons);
}
