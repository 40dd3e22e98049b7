import { loadErrorNames } from '../../core/errors';
import { Log } from '../../core/log';
import { loadAllTexts } from '../../i18n/translationLoader';
import { preloadIcons } from './icon/useDrawing';
import { useFirstPause } from './input/useFirstPause';

const PAUSE_MS = 500;

function preload(): void {
  void preloadIcons();
  loadErrorNames().catch((error) => Log.warn('MWError', 'The names of errors could not be loaded', error));
  loadAllTexts().catch((error) => Log.warn('i18n', 'The texts of later screens could not be loaded', error));
}

/** Lets the next screen show its icons and texts at once, also when the network is gone by then. */
export function useNextScreenPreload(isScreenDrawn: boolean): void {
  useFirstPause(isScreenDrawn, PAUSE_MS, preload);
}
