import { isMobile } from '../../../platform/flags';
import { useFirstPause } from '../input/useFirstPause';
import { LazyPopupSheet } from './PopupContent';

const PAUSE_MS = 1000;

/** Lets a touch device open its first sheet at once. It waits for the screen, to leave the network to a slow start. */
export function usePopupPreload(isScreenDrawn: boolean): void {
  useFirstPause(isMobile && isScreenDrawn, PAUSE_MS, LazyPopupSheet.preload);
}
