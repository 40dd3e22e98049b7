import { loadAllTexts } from '../../i18n/translationLoader';
import { preloadIcons } from './icon/useDrawing';
import { useFirstPause } from './input/useFirstPause';

const PAUSE_MS = 500;

function preload(): void {
  void preloadIcons();
  void loadAllTexts();
}

/** Lets the next screen show its icons and texts at once, also when the network is gone by then. */
export function useNextScreenPreload(isScreenDrawn: boolean): void {
  useFirstPause(isScreenDrawn, PAUSE_MS, preload);
}
